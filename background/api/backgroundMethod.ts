type Method = (this: never, ...args: never[]) => unknown

const methods = new WeakSet<object>()

/** Marks a method that screens may call. */
export const backgroundMethod =
  () =>
  <T extends Method>(method: T, _context: ClassMethodDecoratorContext): void => {
    methods.add(method)
  }

/** The same for what isn't declared as a method. */
export const markBackgroundMethod = <T extends object>(method: T): T => {
  methods.add(method)
  return method
}

export const isBackgroundMethod = (method: object): boolean => methods.has(method)

/** For a decorator that puts another method in the place of one that may be marked. */
export const passBackgroundMark = ({ from, to }: { from: object; to: object }): void => {
  if (methods.has(from)) methods.add(to)
}
