/*
 * Shows a warning when the address of the active account belongs to no account known here. The
 * background looks up the account names for this address on this network, and an empty answer
 * makes it foreign.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'

/** The page looks like one's own home: who copied the address there would have others paid. */
export function ForeignAddressAlert() {
  const intl = useIntl()
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  const networkId = network?.id
  const address = account?.address
  const { result: isForeign } = usePromiseResult(async () => {
    if (!networkId || !address) return false
    const owners = await backgroundApiProxy.serviceAccount.getAccountNameFromAddress({ networkId, address })
    return owners.length === 0
  }, [networkId, address])
  // Before the first lookup has ended the result is undefined, so no warning flashes up on one's
  // own address.
  if (!isForeign) return null
  return (
    <Alert
      type="warning"
      icon="InfoCircleOutline"
      fullBleed
      title={intl.formatMessage({ id: ETranslations.wallet_url_account })}
    />
  )
}
