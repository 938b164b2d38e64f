import { isPlainObject } from './isPlainObject'

/** Of what may be anything. No record has no fields. */
export const readFields = (value: unknown): Record<string, unknown> => (isPlainObject(value) ? value : {})
