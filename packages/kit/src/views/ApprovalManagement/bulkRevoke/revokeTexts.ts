/*
 * Finds the translated words for the state of a run and of its transactions. Each table has an
 * entry for every member of its enum, so a new member needs one here as well.
 */
import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERevokeProgressState } from './ERevokeProgressState'
import { ERevokeTxStatus } from './ERevokeTxStatus'

/**
 * The text names what the button does next, not the state: a run in progress offers a pause.
 * Paused and Aborted share one text, since starting again retries the same transaction in both.
 */
const confirmTexts = {
  [ERevokeProgressState.Finished]: ETranslations.global_finish,
  [ERevokeProgressState.InProgress]: ETranslations.global_pause,
  [ERevokeProgressState.Paused]: ETranslations.global_resume,
  [ERevokeProgressState.Aborted]: ETranslations.global_resume,
}

const statusTexts = {
  [ERevokeTxStatus.Processing]: ETranslations.approval_bulk_revoke_status_processing,
  [ERevokeTxStatus.Succeeded]: ETranslations.wallet_approval_bulk_revoke_status_succeeded,
  [ERevokeTxStatus.Pending]: ETranslations.global_pending,
  [ERevokeTxStatus.Paused]: ETranslations.wallet_approval_bulk_revoke_status_paused,
  [ERevokeTxStatus.Skipped]: ETranslations.wallet_approval_bulk_revoke_status_skipped,
  [ERevokeTxStatus.Failed]: ETranslations.wallet_approval_bulk_revoke_status_failed,
}

/** Of the main button while a run is there. */
export const getConfirmText = ({
  intl,
  progressState,
}: {
  intl: IntlShape
  progressState: ERevokeProgressState
}): string => intl.formatMessage({ id: confirmTexts[progressState] })

/** Empty for one that hasn't had its turn. */
export const getRevokeStatusLabel = ({
  intl,
  status,
}: {
  intl: IntlShape
  /**
   * Without a status there is no text to look up, so the formatter isn't called.
   */
  status?: ERevokeTxStatus
}): string => (status ? intl.formatMessage({ id: statusTexts[status] }) : '')
