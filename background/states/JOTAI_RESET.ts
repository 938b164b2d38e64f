/** Written to an atom, it brings the initial value back. */
export { RESET as JOTAI_RESET } from 'jotai/utils'
