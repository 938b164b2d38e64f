/*
 * Stacks the trading page from top to bottom: tips, ticker, order form with book, account bar,
 * holdings and footer. The tab's config decides whether the order form and book are there at all;
 * the account and its holdings stay in either case. Which list of holdings is seen is state of
 * that part alone, so switching it doesn't render the rest again.
 */
import { useState } from 'react'
import { Stack, XStack, YStack } from '@components/index'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { PerpOrderBook } from '../components/OrderBook'
import { PerpOpenOrdersList } from '../components/OrderInfoPanel/PerpOpenOrdersList'
import { PerpPositionsList } from '../components/OrderInfoPanel/PerpPositionsList'
import { PerpContentFooter } from '../components/PerpContentFooter'
import { PerpTips } from '../components/PerpTips'
import { PerpTickerBar } from '../components/TickerBar/PerpTickerBar'
import { PerpTradingPanel } from '../components/TradingPanel/PerpTradingPanel'
import { useCheckWalletReferralCodeBound } from '../inviteeRewards/useCheckWalletReferralCodeBound'
import { PerpAccountBar } from './PerpAccountBar'
import { TabBarItem, type PerpMobileTab } from './TabBarItem'

/**
 * Given to the narrow book beside the order form; the market page sets no number of its own.
 */
const LEVELS = 8
const MAX_WIDTH = 1200

/** The order that is written, beside those it meets. */
const Trading = () => (
  <XStack px="$5" gap="$4" $xs={{ flexDirection: 'column' }}>
    <Stack flex={3} minWidth={0} $xs={{ flexBasis: 'auto' }}>
      <PerpTradingPanel />
    </Stack>
    <Stack flex={2} minWidth={0} $xs={{ flexBasis: 'auto' }}>
      <PerpOrderBook layout="narrow" levels={LEVELS} />
    </Stack>
  </XStack>
)

/** What the account holds and has ordered. */
function Holdings() {
  const [shown, setShown] = useState<PerpMobileTab>('Positions')
  // Gives both tabs the same state and setter, so exactly one of them has the focus.
  const look = (name: PerpMobileTab) => ({ name, isFocused: name === shown, onPress: setShown })
  return (
    <YStack>
      <XStack
        role="tablist"
        px="$5"
        columnGap="$5"
        borderBottomWidth={1}
        borderColor="$borderSubdued"
        $xs={{ flexWrap: 'wrap' }}
      >
        <TabBarItem {...look('Positions')} />
        <TabBarItem {...look('OpenOrders')} />
      </XStack>
      {shown === 'Positions' ? (
        <PerpPositionsList onViewOrders={() => setShown('OpenOrders')} />
      ) : (
        <PerpOpenOrdersList />
      )}
    </YStack>
  )
}

/** The phone's trading page. */
export function PerpMobileLayout() {
  // Until the config says otherwise, trading is taken to be open.
  const { isClosingOnly = false } = usePerpTabConfig()
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Learns who invited the owner of a restored wallet: its further accounts then get the discount, too.
  useCheckWalletReferralCodeBound({ walletId: wallet?.id })
  // The key turns from false to true when the market goes to closing only. That mounts the account
  // bar anew, so it opens by itself now that the order form is gone; whatever the user had toggled
  // before is lost.
  return (
    <YStack gap="$2" width="100%" maxWidth={MAX_WIDTH} alignSelf="center">
      <PerpTips />
      <PerpTickerBar />
      {!isClosingOnly && <Trading />}
      <YStack>
        <PerpAccountBar key={String(isClosingOnly)} defaultOpen={isClosingOnly} />
        <Holdings />
      </YStack>
      <PerpContentFooter />
    </YStack>
  )
}
