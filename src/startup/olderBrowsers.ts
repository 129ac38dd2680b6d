/**
 * Adds functions that our code may use (`lib` in tsconfig.json) but that the oldest supported browsers (`target` in
 * tools/olderSyntax.ts) do not have. If you raise `lib`, add its new functions here.
 */
import 'core-js/es/array/find-last';
import 'core-js/es/array/find-last-index';
import 'core-js/es/array/to-reversed';
import 'core-js/es/array/to-sorted';
import 'core-js/es/array/to-spliced';
import 'core-js/es/array/with';
import 'core-js/stable/structured-clone';
