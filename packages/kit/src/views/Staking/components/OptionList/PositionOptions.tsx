/*
 * Loads a product's positions through the readList it is given and shows them in an OptionList.
 * PageFrame covers the time before the first result; afterwards the list is read again on focus,
 * on reconnect and by polling. Confirming pushes nextPage with the product's params and the
 * position's id as identity.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { EarnProductParams, EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import type { EarnClaimableList } from '@shared/types/earn'
import { isErrorState, isLoadingState, PageFrame } from '../PageFrame'
import { HistorySkeleton } from '../StakingSkeleton/HistorySkeleton'
import { OptionList } from './OptionList'

type PositionOptionsProps = {
  title: ETranslations
  confirmText: ETranslations
  product: EarnProductParams
  readList: (product: EarnProductParams) => Promise<EarnClaimableList>
  /** The page that goes on with the chosen position. */
  nextPage: EModalStakingRoutes.Claim | EModalStakingRoutes.Withdraw
}

/** A page to choose one of a product's positions. */
export function PositionOptions({ title, confirmText, product, readList, nextPage }: PositionOptionsProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalStakingParamList>()
  const { accountId, networkId, symbol, provider, vault } = product
  // The single values are the dependencies, so a new product object with the same ones causes no
  // extra read. A further field that readList comes to depend on has to be added here.
  const list = usePromiseResult(() => readList(product), [accountId, networkId, symbol, provider, vault], {
    watchLoading: true,
    revalidateOnFocus: true,
    revalidateOnReconnect: true,
    // One that waits becomes free meanwhile.
    pollingInterval: getTimeDurationMs({ seconds: 15 }),
  })
  // PageFrame tells two cases apart while result is undefined: isLoading false means failure, true
  // or undefined means loading. The spread result supplies items, token and network.
  return (
    <Page>
      <Page.Header title={formatMessage({ id: title }, { symbol })} />
      <PageFrame
        LoadingSkeleton={HistorySkeleton}
        loading={isLoadingState(list)}
        error={isErrorState(list)}
        onRefresh={list.run}
      >
        {list.result && (
          <OptionList
            {...list.result}
            onConfirmText={formatMessage({ id: confirmText })}
            onPress={({ item }) =>
              navigation.push(nextPage, { ...product, identity: item.id, onSuccess: navigation.pop })
            }
          />
        )}
      </PageFrame>
    </Page>
  )
}
