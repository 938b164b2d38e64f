import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Stack, useFocusedTab, useTabNameContext } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { AnyTokenTab, TokenTab } from './TokenTab'

/** An asset on a network on which the account has none of it, or not even an address. */
export function UnheldToken({ tab, children }: { tab: AnyTokenTab; children: (tab: TokenTab) => ReactNode }) {
  const { name, accountId, networkId, token } = tab
  const { formatMessage } = useIntl()
  const isOpen = useFocusedTab() === useTabNameContext()
  // Null when it can't be had.
  const [info, setInfo] = useState<TokenInfo | null>()
  const { run } = usePromiseResult(async () => {
    if (!isOpen || info) return
    const query = { accountId: '', networkId, tokenIdOnNetwork: token.address }
    setInfo(await backgroundApiProxy.serviceToken.getToken(query))
  }, [isOpen, networkId, token.address])
  if (!accountId) {
    return (
      <Empty
        icon="WalletCryptoOutline"
        title={formatMessage({ id: ETranslations.wallet_no_address })}
        description={name}
        button={
          <Stack mt="$6">
            <AccountSelectorCreateAddressButton num={0} networkId={networkId} />
          </Stack>
        }
      />
    )
  }
  if (!info) return <PageLoading isLoading={info === undefined} onRetry={run} />
  return children({
    ...tab,
    token: { riskLevel: 0, ...token, ...info, networkId, logoURI: info.logoURI || token.logoURI },
  })
}
