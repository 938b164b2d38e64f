type Constructor = abstract new (...args: never[]) => object

const classes = new WeakSet<object>()

/** Marks a service: of its methods, screens may call only those marked with `backgroundMethod`. */
export const backgroundClass =
  () =>
  (service: Constructor, _context: ClassDecoratorContext): void => {
    classes.add(service.prototype as object)
  }

export const isBackgroundClass = (instance: object): boolean => {
  for (let step: unknown = Object.getPrototypeOf(instance); typeof step === 'object' && step !== null;) {
    if (classes.has(step)) return true
    step = Object.getPrototypeOf(step)
  }
  return false
}
