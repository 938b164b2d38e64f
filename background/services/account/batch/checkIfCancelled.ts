import { KelvraLocalError } from '@shared/errors'
import type { BatchFlow } from './BatchFlow'

export function checkIfCancelled({ isCreateFlowCancelled, errorMessage }: BatchFlow): void {
  if (isCreateFlowCancelled)
    throw new KelvraLocalError(errorMessage || 'The creation of accounts was cancelled')
}
