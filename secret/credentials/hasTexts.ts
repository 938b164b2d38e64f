import { isPlainObject } from '@shared/helpers/isPlainObject'

/** Whether a parsed record has a text, not an empty one, in each of the fields. */
export function hasTexts<Field extends string>(
  value: unknown,
  fields: readonly Field[],
): value is Record<Field, string> {
  return (
    isPlainObject(value) && fields.every((field) => typeof value[field] === 'string' && value[field] !== '')
  )
}
