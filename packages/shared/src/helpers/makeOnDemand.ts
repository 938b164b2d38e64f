/** An object whose members are made when they are first reached. */
export function makeOnDemand<Made extends object>(makers: { [Name in keyof Made]: () => Made[Name] }): Made {
  const made = {} as Made
  for (const name in makers) {
    const get = () => {
      const value = makers[name]()
      Object.defineProperty(made, name, { value, enumerable: true })
      return value
    }
    Object.defineProperty(made, name, { get, enumerable: true, configurable: true })
  }
  return made
}
