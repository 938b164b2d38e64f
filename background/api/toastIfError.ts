import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { passBackgroundMark } from './backgroundMethod'

/** Stands outside `backgroundMethod` on a method whose failure the user is to see at once. */
export const toastIfError =
  () =>
  <This, Args extends unknown[], Result>(
    method: (this: This, ...args: Args) => Promise<Result>,
    _context: ClassMethodDecoratorContext,
  ) => {
    const telling = function (this: This, ...args: Args): Promise<Result> {
      return errorToastHelpers.withErrorAutoToast(() => method.apply(this, args))
    }
    passBackgroundMark({ from: method, to: telling })
    return telling
  }
