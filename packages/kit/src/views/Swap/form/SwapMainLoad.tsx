import { useIntl } from 'react-intl'
import { Page, Stack, XStack, YStack } from '@components/index'
import {
  useSwapFromTokenAmountAtom,
  useSwapNetworksAtom,
  useSwapToTokenAmountAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { SwapHeaderRightActionContainer } from '../header/SwapHeaderRightActionContainer'
import { useRefreshOffers } from '../hooks/useRefreshOffers'
import { useSwapFromAccountNetworkSync } from '../hooks/useSwapFromAccountNetworkSync'
import {
  useSwapNetworksAndDefaultTokens,
  type SwapInitParams,
} from '../hooks/useSwapNetworksAndDefaultTokens'
import { useSwapQuoteTriggers } from '../hooks/useSwapQuoteTriggers'
import { useSwapSelectedTokenInfo } from '../hooks/useSwapSelectedTokenInfo'
import { useSwapWarningCheck } from '../hooks/useSwapWarningCheck'
import { LimitOrderOpenItem } from '../limit/LimitOrderOpenItem'
import { LimitOrderSettings } from '../limit/LimitOrderSettings'
import { RecipientRow } from '../recipient/RecipientRow'
import { AmountCards } from './AmountCards'
import { PageFooter } from './PageFooter'
import { QuoteCard } from './QuoteCard'
import { SwapActionsState } from './SwapActionsState'
import { SwapAlerts } from './SwapAlerts'
import { SwapTypeSwitch } from './SwapTypeSwitch'
import { usePayAmount } from './usePayAmount'
import { useReviewOrder } from './useReviewOrder'

/** The swap form, from the first tokens to the review of the order. */
export function SwapMainLoad({ isModalPage, ...params }: SwapInitParams & { isModalPage: boolean }) {
  const { formatMessage } = useIntl()
  const { isLoading, hasFailed, reload } = useSwapNetworksAndDefaultTokens(params)
  useSwapFromAccountNetworkSync()
  useSwapSelectedTokenInfo(ESwapDirectionType.FROM)
  useSwapSelectedTokenInfo(ESwapDirectionType.TO)
  useSwapQuoteTriggers({ isModalPage })
  useSwapWarningCheck()

  const [type] = useSwapTypeSwitchAtom()
  const [networks] = useSwapNetworksAtom()
  const [, setFromAmount] = useSwapFromTokenAmountAtom()
  const [, setToAmount] = useSwapToTokenAmountAtom()
  const { selectShare } = usePayAmount()
  const storeName = isModalPage ? 'swapModal' : 'swap'

  const refresh = useRefreshOffers()
  const review = useReviewOrder({
    isModalPage,
    onDone: (isSent) => {
      if (isSent) {
        setFromAmount({ value: '', isInput: true })
        setToAmount({ value: '', isInput: false })
      }
      // Also of the empty form: the same amount, typed at once, would pass for one that was asked about.
      refresh()
    },
  })

  if (hasFailed && networks.length === 0) {
    return (
      <EmptyLoadFailure
        title={formatMessage({ id: ETranslations.swap_page_networks_failed })}
        onRetry={reload}
      />
    )
  }
  return (
    <UntilAnswered isAnswered={!isLoading} onRetry={reload}>
      <Page.Body px="$5" pb="$5">
        <YStack gap="$4" width="100%" maxWidth={480} mx="auto">
          <XStack alignItems="center" justifyContent="space-between" gap="$2" flexWrap="wrap">
            <SwapTypeSwitch />
            <SwapHeaderRightActionContainer storeName={storeName} />
          </XStack>
          <AmountCards isLoading={isLoading} isModalPage={isModalPage} />
          <RecipientRow storeName={storeName} />
          {type === ESwapTabSwitchType.LIMIT && <LimitOrderSettings />}
          <SwapAlerts />
          <QuoteCard isModalPage={isModalPage} />
          <LimitOrderOpenItem storeName={storeName} />
        </YStack>
      </Page.Body>
      <Stack>
        <PageFooter
          actionComponent={<SwapActionsState onReview={review} onRefresh={refresh} />}
          onSelectPercentageStage={selectShare}
        />
      </Stack>
    </UntilAnswered>
  )
}
