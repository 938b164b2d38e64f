/** The instances of a table of classes. */
export type InstancesOf<Classes extends Record<string, new (options: never) => object>> = {
  readonly [Name in keyof Classes]: InstanceType<Classes[Name]>
}

/** Gives an object an instance of each class, made when it is first reached. */
export function makeOnDemand<Options, Classes extends Record<string, new (options: Options) => object>>(
  classes: Classes,
  createOptions: () => Options,
  owner: object = {},
): InstancesOf<Classes> {
  for (const [name, Class] of Object.entries(classes)) {
    const get = () => {
      const value = new Class(createOptions())
      Object.defineProperty(owner, name, { value, enumerable: true })
      return value
    }
    Object.defineProperty(owner, name, { get, enumerable: true, configurable: true })
  }
  return owner as InstancesOf<Classes>
}
