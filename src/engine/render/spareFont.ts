/** The last font of the stack, for devices without a Chinese one. The browser fetches the subsets that texts need. */
import '@fontsource/noto-sans-sc/400.css';
import '@fontsource/noto-sans-sc/700.css';
