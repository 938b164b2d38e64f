type Method = (this: never, ...args: never[]) => unknown

const methods = new WeakSet<object>()

/** Marks a method that sites may call by its name: `(request, ...parameters)`. */
export const dappMethod =
  () =>
  <T extends Method>(method: T, _context: ClassMethodDecoratorContext): void => {
    methods.add(method)
  }

export const isDappMethod = (method: unknown): method is (...args: unknown[]) => unknown =>
  typeof method === 'function' && methods.has(method)
