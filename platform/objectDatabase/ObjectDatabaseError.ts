/**
 * Gives database failures one class whose `code` tells callers the kind of failure without reading
 * the message, while the original error can travel along as `cause`. `createTakenOverError` keeps
 * one wording for all who throw it.
 */
export type ObjectDatabaseErrorCode =
  | 'invalidRecord'
  | 'duplicateId'
  | 'unknownStore'
  | 'transactionOver'
  | 'storageFull'
  | 'storageFailed'
  | 'newerVersion'
  | 'inUse'
  | 'takenOver'
  | 'closed'

export class ObjectDatabaseError extends Error {
  override readonly name = 'ObjectDatabaseError'

  readonly code: ObjectDatabaseErrorCode

  constructor(code: ObjectDatabaseErrorCode, message: string, options?: ErrorOptions) {
    super(message, options)
    this.code = code
  }
}

export const createTakenOverError = () =>
  new ObjectDatabaseError('takenOver', 'The wallet was opened in another tab, which now owns its data.')
