/*
 * Makes sure that a device's answer has the fields a method relies on, and throws
 * ResponseUnexpectTypeError if not. Both checks are type assertions: once they return, the
 * compiler treats the named fields as present, so callers can pass the same value on without a
 * cast. One is for a single answer, the other for a list.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'

const refuse = (text: string): never => {
  throw new HardwareError(HardwareErrorCode.ResponseUnexpectTypeError, text)
}

/**
 * Only null and undefined are lacking; an empty string, 0 or false counts as there.
 */
const lacks = (record: object, field: string): boolean => (Reflect.get(record, field) ?? null) === null

/** With these fields there. */
export type Complete<Told, Field extends keyof Told> = Told & { [Name in Field]-?: NonNullable<Told[Name]> }

/** A list that lacks something counts as none: half of it would go on as the whole one. */
export function validateResults<Told extends object, Field extends keyof Told & string>(
  results: Told[],
  fields: readonly Field[],
  { expectedLength }: { expectedLength: number },
): asserts results is Complete<Told, Field>[] {
  // Three items asked for and two answers fail here, before any field is looked at.
  if (results.length !== expectedLength) {
    refuse(`Expected array length of ${expectedLength}, but got ${results.length}`)
  }
  results.forEach((item, index) => {
    const missing = fields.find((field) => lacks(item, field))
    if (missing !== undefined) refuse(`Field '${missing}' in array item at index ${index} is null`)
  })
}

export function validateResult<Told extends object, Field extends keyof Told & string>(
  result: Told | undefined,
  fields: readonly Field[],
): asserts result is Complete<Told, Field> {
  if (typeof result !== 'object' || result === null) {
    refuse('Result is neither an array nor a valid object')
    // `refuse` has thrown by now, but the compiler doesn't conclude that from its inferred type;
    // the return narrows `result` for the lines below.
    return
  }
  const missing = fields.find((field) => lacks(result, field))
  if (missing !== undefined) refuse(`Field '${missing}' in object is null`)
}
