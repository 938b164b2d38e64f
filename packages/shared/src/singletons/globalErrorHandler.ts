import { platform } from '@platform/index'
import type { Platform } from '@platform/index'

type Listener = (error: unknown) => void

/** The same listener for each way in which a system reports errors. The phone has the first way alone. */
type ListenerRecord = {
  nativeErrorListener: Listener
  errorListener: (event: { error: unknown }) => void
  promiseErrorListener: (event: { reason: unknown }) => void
}

/** Hands errors that no code has caught to the app. There is room for one listener: the newest gets them. */
export class GlobalErrorHandler {
  readonly listenersMap = new Map<Listener, ListenerRecord>()
  private readonly promiseErrors: Platform['promiseErrors']

  constructor({ promiseErrors }: Pick<Platform, 'promiseErrors'>) {
    this.promiseErrors = promiseErrors
  }

  addListener(listener: Listener): void {
    const record: ListenerRecord = {
      nativeErrorListener: (error) => listener(error),
      errorListener: (event) => listener(event.error),
      promiseErrorListener: (event) => listener(event.reason),
    }
    this.promiseErrors.track(record.nativeErrorListener)
    this.listenersMap.set(listener, record)
  }

  /** Whichever listener is given, nobody gets errors until the next one is added. */
  removeListener(_listener: Listener): void {
    this.promiseErrors.track(() => undefined)
  }
}

export const globalErrorHandler = new GlobalErrorHandler(platform)
