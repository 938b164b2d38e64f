/*
 * Withdraws from a product, either from all that the account has there or from one position. The
 * route's identity decides: without it, UniversalWithdraw gets the form alone; with it,
 * PositionWithdraw first fetches the withdraw list and adds the position that has this id. Both
 * ways end in the close callback of EarnFormPage.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { withEarnProviders } from '../../Earn/withEarnProviders'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { EarnFormPage, FormSkeleton } from '../forms/EarnFormPage'
import { UniversalWithdraw } from '../forms/UniversalWithdraw'
import type { EarnForm } from '../forms/useEarnForm'

type PositionWithdrawProps = { form: EarnForm; identity: string; onSuccess: () => void }

/** The form knows only what all positions have together. */
function PositionWithdraw({ form, identity, onSuccess }: PositionWithdrawProps) {
  const { formatMessage } = useIntl()
  // Account and product are read from the form, so the list belongs to the same pair that
  // UniversalWithdraw gets.
  const { accountId } = form.account
  const { networkId, symbol, provider, vault } = form.product
  const list = usePromiseResult(
    () =>
      backgroundApiProxy.serviceStaking.getWithdrawList({ accountId, networkId, symbol, provider, vault }),
    [accountId, networkId, symbol, provider, vault],
    { watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  // Looked up on each render, so a reloaded list brings its newer entry. An id that the list
  // doesn't have gives undefined and leads to the empty notice. position is undefined before the
  // first result as well, which is why PageFrame is told about loading and errors.
  const position = list.result?.items.find(({ id }) => id === identity)
  return (
    <PageFrame
      LoadingSkeleton={FormSkeleton}
      loading={isLoadingState(list)}
      error={isErrorState(list)}
      onRefresh={list.run}
    >
      {position ? (
        <UniversalWithdraw form={form} position={position} onSuccess={onSuccess} />
      ) : (
        <Empty icon="ClockTimeHistoryOutline" title={formatMessage({ id: ETranslations.earn_no_orders })} />
      )}
    </PageFrame>
  )
}

export default withEarnProviders(function Withdraw() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Withdraw>()
  const { identity } = params
  return (
    <EarnFormPage
      title={ETranslations.earn_withdraw_symbol}
      params={params}
      renderForm={(form, close) =>
        identity ? (
          <PositionWithdraw form={form} identity={identity} onSuccess={close} />
        ) : (
          <UniversalWithdraw form={form} onSuccess={close} />
        )
      }
    />
  )
})
