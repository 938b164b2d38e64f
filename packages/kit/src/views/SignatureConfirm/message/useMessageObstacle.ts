/*
 * Gives at most one translated reason on each render, or undefined. A watched account ends the
 * check before the message is read; otherwise its readable text goes to findOtherSite with the
 * origin of the request.
 */
import { useIntl } from 'react-intl'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MessageConfirmParams } from '@shared/routes'
import { findOtherSite } from './findOtherSite'
import { readMessage } from './readMessage'

/** Why the message can't be signed. */
export function useMessageObstacle({
  accountId,
  networkId,
  unsignedMessage,
  sourceInfo,
}: MessageConfirmParams): string | undefined {
  const { formatMessage } = useIntl()
  if (accountHelpers.isWatchingAccount({ accountId })) {
    return formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
  }
  const text = readMessage({ ...unsignedMessage, networkId })
  // Without sourceInfo nothing is compared, and the result is undefined.
  const site = sourceInfo && findOtherSite({ text, origin: sourceInfo.origin })
  return site && formatMessage({ id: ETranslations.dapp_request_other_site }, { site })
}
