/*
 * Opens the claim form for a product, once the list of what can be claimed is there. The outer
 * page takes the route's parameters and prepares the form's product and account; the inner part
 * uses these to load the list and hands it to the form. The whole is wrapped in the earn
 * providers, whose state the claim needs.
 */
import type { ComponentProps } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { withEarnProviders } from '../../Earn/withEarnProviders'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { ClaimForm } from '../forms/ClaimForm'
import { EarnFormPage, FormSkeleton } from '../forms/EarnFormPage'

/**
 * The list is left out because it is loaded here, not handed in by the page.
 */
type ClaimContentProps = Omit<ComponentProps<typeof ClaimForm>, 'list'>

function ClaimContent({ form, ...claim }: ClaimContentProps) {
  const { product, account } = form
  const { networkId, symbol, provider, vault } = product
  // Asked again at intervals, on focus and on reconnecting, since rewards change while the form is
  // open. A change of account or product asks anew.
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
  // The form is only mounted with a list, so it needn't cope with a missing one.
  return (
    <PageFrame
      LoadingSkeleton={FormSkeleton}
      loading={isLoadingState(list)}
      error={isErrorState(list)}
      onRefresh={list.run}
    >
      {list.result && <ClaimForm form={form} list={list.result} {...claim} />}
    </PageFrame>
  )
}

export default withEarnProviders(function Claim() {
  // The route's identity picks one of several positions, and a successful claim closes the page.
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.Claim>()
  return (
    <EarnFormPage
      title={ETranslations.earn_claim_symbol}
      params={params}
      renderForm={(form, close) => <ClaimContent form={form} identity={params.identity} onSuccess={close} />}
    />
  )
})
