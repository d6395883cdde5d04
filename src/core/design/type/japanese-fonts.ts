import '@fontsource-variable/noto-sans-jp/index.css';
import '@fontsource/klee-one/400.css';
