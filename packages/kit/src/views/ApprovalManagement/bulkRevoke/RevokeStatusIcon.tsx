/*
 * Draws the mark for a transaction's status: a spinner while it is being handled, otherwise a
 * small dot whose colour tells the outcome.
 */
import { Spinner, Stack, type ColorToken } from '@components/index'
import { ERevokeTxStatus } from './ERevokeTxStatus'

/**
 * Processing needs no entry, since the spinner returns before the lookup.
 */
const colors: Partial<Record<ERevokeTxStatus, ColorToken>> = {
  [ERevokeTxStatus.Succeeded]: '$iconSuccess',
  [ERevokeTxStatus.Pending]: '$iconCaution',
  [ERevokeTxStatus.Paused]: '$iconCaution',
  [ERevokeTxStatus.Skipped]: '$textInfo',
  [ERevokeTxStatus.Failed]: '$iconCritical',
}

/** The mark beside what is said of a transaction. */
export function RevokeStatusIcon({ status }: { status?: ERevokeTxStatus }) {
  // This comes first, as the dot below would otherwise turn neutral.
  if (status === ERevokeTxStatus.Processing) return <Spinner size="small" />
  return <Stack width="$2" height="$2" borderRadius="$full" bg={(status && colors[status]) ?? '$neutral5'} />
}
