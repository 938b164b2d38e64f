/** Wraps a call that may never settle; an outcome that comes after the time-out is dropped. */
export const makeTimeoutPromise =
  <Argument, Result>({
    asyncFunc,
    timeout,
    timeoutRejectError,
  }: {
    asyncFunc: (argument: Argument) => Promise<Result>
    timeout: number
    timeoutRejectError: Error
  }) =>
  (argument: Argument): Promise<Result> =>
    new Promise<Result>((resolve, reject) => {
      const timer = setTimeout(() => reject(timeoutRejectError), timeout)
      asyncFunc(argument)
        .finally(() => clearTimeout(timer))
        .then(resolve, reject)
    })
