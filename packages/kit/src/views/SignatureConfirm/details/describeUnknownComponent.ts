import { isPlainObject } from '@shared/helpers/isPlainObject'

/** Where servers keep what a record is about. */
const valueFields = ['value', 'amountParsed', 'amount', 'address']

/** Nothing of what is signed may vanish, also when this version of the app doesn't know its kind. */
export function describeUnknownComponent(component: unknown): { label: string; value: string } {
  if (!isPlainObject(component)) return { label: '', value: JSON.stringify(component) }
  const { type, label, ...fields } = component
  const value = valueFields.map((name) => fields[name]).find((field) => field !== undefined)
  return {
    label: String(label ?? type),
    value: value === undefined || typeof value === 'object' ? JSON.stringify(fields) : String(value),
  }
}
