import { Component } from '../core/component';

/** A component that makes its node take touches, and keeps them from the nodes above. */
export abstract class Touchable extends Component {}
