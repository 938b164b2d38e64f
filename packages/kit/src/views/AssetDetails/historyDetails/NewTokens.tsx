/*
 * Offers a button for each token that the history service finds new in a transaction. Pressing one
 * adds the token to the account, confirms it, announces the changed account data and asks for the
 * new tokens again. While nothing is found, nothing is rendered.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Toast } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { nameToken } from '@shared/tokens/nameToken'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TokenRecord } from '@shared/types/serverToken'

const { serviceCustomToken, serviceHistory } = backgroundApiProxy

/** Takes into the account's list what the transaction has brought, and what nobody else would show there. */
export function NewTokens({ historyTx }: { historyTx: AccountHistoryTx }) {
  const { formatMessage } = useIntl()
  const { accountId, networkId } = historyTx.decodedTx
  const coinSymbol = useNetwork({ networkId })?.symbol
  // A failed search counts as no new tokens, so the user sees no buttons rather than an error.
  const { result: tokens = [], run } = usePromiseResult(
    () => serviceHistory.findNewTokens({ historyTx }).catch(() => []),
    [historyTx],
  )
  const add = (token: TokenRecord, symbol: string) =>
    tryWithToast(async () => {
      // Awaited first, since the toast, the event and the new search may only follow a token that
      // was really added.
      await serviceCustomToken.addToken({ accountId, networkId, token })
      Toast.success({ title: formatMessage({ id: ETranslations.manage_token_added }, { symbol }) })
      appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
      // Searches again, so that the buttons reflect the list after the addition.
      await run()
    })
  return tokens.map((token) => {
    // Named once, so that the button and the toast show the same symbol.
    const symbol = nameToken({ ...token, coinSymbol })
    return (
      <Button key={token.address} size="small" onPress={() => add(token, symbol)}>
        {formatMessage({ id: ETranslations.history_add_token }, { symbol })}
      </Button>
    )
  })
}
