/*
 * A page-filling notice that the account has no address on the given network, with a button to
 * create one. The account is that of slot 0, so the notice has to stand inside a provider of the
 * account selector.
 */
import { useIntl } from 'react-intl'
import { Empty, Stack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { AccountSelectorCreateAddressButton } from './AccountSelectorCreateAddressButton'

/** For an account that isn't on a network yet, but can be. */
export function EmptyAddress({ networkId, networkName }: { networkId: string; networkName?: string }) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="WalletCryptoOutline"
      title={formatMessage({ id: ETranslations.wallet_no_address })}
      description={networkName}
      button={
        <Stack mt="$6">
          <AccountSelectorCreateAddressButton num={0} networkId={networkId} />
        </Stack>
      }
    />
  )
}
