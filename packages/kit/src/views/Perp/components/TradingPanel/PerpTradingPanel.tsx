import { YStack } from '@components/index'
import { PerpTradingForm } from './panels/PerpTradingForm/PerpTradingForm'
import { TradingButtonGroup } from './TradingButtonGroup'
import { TradingGuardWrapper } from './TradingGuardWrapper'

/** Where orders are written, beside the phone's order book. */
export const PerpTradingPanel = () => (
  <YStack gap="$3">
    <PerpTradingForm isMobile />
    <TradingGuardWrapper>
      <TradingButtonGroup isMobile />
    </TradingGuardWrapper>
  </YStack>
)
