import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { EarnProviderMirror } from '../../Earn/EarnProviderMirror'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { ClaimForm } from '../forms/ClaimForm'
import { EarnFormPage, FormSkeleton } from '../forms/EarnFormPage'
import type { EarnForm } from '../forms/useEarnForm'

function ClaimContent({ form }: { form: EarnForm }) {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Claim>()
  const navigation = useAppNavigation()
  const { product, account, page } = form
  const { networkId, symbol, provider, vault = page.vault } = product
  const list = usePromiseResult(
    () =>
      backgroundApiProxy.serviceStaking.getClaimableList({
        accountId: account.accountId,
        networkId,
        symbol,
        provider,
        vault,
      }),
    [account.accountId, networkId, symbol, provider, vault],
    { watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true, pollingInterval: 15_000 },
  )
  const close = () => {
    navigation.pop()
    params.onSuccess?.()
  }
  return (
    <PageFrame
      LoadingSkeleton={FormSkeleton}
      loading={isLoadingState(list)}
      error={isErrorState(list)}
      onRefresh={list.run}
    >
      {list.result && (
        <ClaimForm form={form} list={list.result} identity={params.identity} onSuccess={close} />
      )}
    </PageFrame>
  )
}

function BasicClaimPage() {
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Claim>()
  return (
    <EarnFormPage
      title={ETranslations.earn_claim_symbol}
      params={params}
      renderForm={(form) => <ClaimContent form={form} />}
    />
  )
}

export default function ClaimPage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <EarnProviderMirror>
        <BasicClaimPage />
      </EarnProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
