// npm run bench: every measurement, one after the other.
import '../bench/start';
