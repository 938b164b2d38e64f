import { passBackgroundMark } from './backgroundMethod'

/** Binds a method to its instance, so that it can be passed around on its own. */
export const bindThis =
  () =>
  <This extends object, Args extends unknown[], Result>(
    method: (this: This, ...args: Args) => Result,
    context: ClassMethodDecoratorContext<This, (this: This, ...args: Args) => Result>,
  ): void => {
    context.addInitializer(function () {
      const value = method.bind(this)
      passBackgroundMark({ from: method, to: value })
      Object.defineProperty(this, context.name, { value, configurable: true, writable: true })
    })
  }
