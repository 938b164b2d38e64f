/** Exactly these fields, in this order, whether they are there or not. */
export function pickFields<Value extends object, Name extends keyof Value & string>(
  value: Value,
  ...names: Name[]
): Record<string, unknown> {
  return Object.fromEntries(names.map((name) => [name, value[name]]))
}
