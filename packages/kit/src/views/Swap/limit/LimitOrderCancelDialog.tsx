import { useMedia, YStack } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { LimitOrderCard } from './LimitOrderCard'

/** What is about to be cancelled, and what that means. */
export default function LimitOrderCancelDialog({ item }: { item: SwapLimitOrder }) {
  const { gtMd } = useMedia()
  return (
    <YStack gap="$3">
      <LimitOrderCard item={item} hiddenCancelIcon hiddenHoverBg progressWidth={gtMd ? 120 : 100} />
      <HyperlinkText
        size="$bodySm"
        color="$textSubdued"
        translationId={ETranslations.limit_cancel_order_off_chain_tip}
      />
    </YStack>
  )
}
