// It makes errors at its start, for which developer tools read again each file that asked for it: here a small one.
import 'react-dom/client'
