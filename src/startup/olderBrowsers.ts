/**
 * What the compiler admits (`lib` in tsconfig.json) and the oldest browsers of the release (`target` in vite.config.ts)
 * lack. Whoever raises the first adds here what it brings.
 */
import 'core-js/es/array/find-last';
import 'core-js/es/array/find-last-index';
import 'core-js/es/array/to-reversed';
import 'core-js/es/array/to-sorted';
import 'core-js/es/array/to-spliced';
import 'core-js/es/array/with';
import 'core-js/stable/structured-clone';
