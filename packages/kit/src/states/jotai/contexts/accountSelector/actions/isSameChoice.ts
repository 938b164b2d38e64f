import { stableStringify } from '@shared/helpers/stableStringify'

/** Fields without a value don't count. */
export const isSameChoice = (a: object | undefined, b: object | undefined): boolean =>
  stableStringify(a) === stableStringify(b)
