/*
 * Loads the referral summary and passes its payout address, with the networks given by the caller,
 * to the form that changes it. While no summary has arrived, a loading view with a retry takes the
 * form's place.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Stack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferFriendsPage } from '../components'
import { useRedirectWhenNotLoggedIn } from '../hooks/useRedirectWhenNotLoggedIn'
import { PayoutAddressForm } from './PayoutAddressForm'

/** Asks where the member's rewards are to be paid. */
export function BasicEditAddress({ enabledNetworks }: { enabledNetworks: string[] }) {
  const { formatMessage } = useIntl()
  useRedirectWhenNotLoggedIn()
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getSummaryInfo(),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  const renderForm = () => {
    // Checked before the summary: the form starts on `networkIds[0]`, so it must not get an empty
    // list.
    if (enabledNetworks.length === 0) {
      return (
        <Empty
          flex={1}
          icon="GiftOutline"
          title={formatMessage({ id: ETranslations.referral_payouts_unavailable })}
        />
      )
    }
    // The form takes `saved` into its default values when it mounts. Rendered before the summary
    // is here, it would start with an empty field.
    if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
    return (
      <Stack px="$5" pb="$5">
        <PayoutAddressForm saved={result.payout.address} networkIds={enabledNetworks} />
      </Stack>
    )
  }
  return (
    <ReferFriendsPage title={formatMessage({ id: ETranslations.referral_payout_address })}>
      {renderForm()}
    </ReferFriendsPage>
  )
}
