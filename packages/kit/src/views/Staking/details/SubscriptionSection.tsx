/*
 * Shows an account's total in a product: a heading with badges, the fiat value in large type and
 * the token amount below. The buttons stand beside the value on wide screens only. Their type is
 * shared with useProductActions, which builds them, and ProductFooter, which draws the same list
 * in reverse.
 */
import { Badge, Button, useMedia, XStack, YStack, type ButtonProps } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { EarnValueText } from '../components/EarnValueText'

/** A button of the page: on wide screens it stands here, on others in the footer. */
export type SubscriptionAction = {
  /**
   * Also the React key of the button, here and in the footer, so the actions of one product need
   * different texts.
   */
  text: string
  buttonProps: Pick<ButtonProps, 'disabled' | 'variant' | 'onPress' | 'loading'>
}

type SubscriptionSectionProps = Pick<ProtocolDetailsV2Data, 'subscriptionValue' | 'badgeTags'> & {
  subscriptionActions: SubscriptionAction[]
}

/** What the account has in the product. */
export function SubscriptionSection(props: SubscriptionSectionProps) {
  const { subscriptionValue, badgeTags = [], subscriptionActions } = props
  const { gtMd } = useMedia()
  if (!subscriptionValue) return null
  const { title, fiatValue, formattedValue, token } = subscriptionValue
  // Only a missing value or exactly '0' counts as empty and gets the muted zero. A value such as
  // '0.00' goes to EarnValueText as it came.
  const isEmpty = !fiatValue || fiatValue === '0'
  return (
    <YStack gap="$1">
      <XStack alignItems="center" gap="$2" flexWrap="wrap">
        <EarnText text={title} role="heading" aria-level={2} size="$headingLg" />
        {badgeTags.map(({ tag, badge }) => (
          <Badge key={tag} badgeType={badge}>
            {tag}
          </Badge>
        ))}
      </XStack>
      <XStack alignItems="center" gap="$3">
        {isEmpty ? (
          <Currency size="$heading4xl" color="$textSubdued" flex={1} hideValue>
            0
          </Currency>
        ) : (
          <EarnValueText text={{ text: fiatValue }} size="$heading4xl" flex={1} />
        )}
        {gtMd &&
          subscriptionActions.map(({ text, buttonProps }) => (
            <Button key={text} {...buttonProps}>
              {text}
            </Button>
          ))}
      </XStack>
      <EarnValueText
        text={{ text: `${formattedValue || '0'} ${token.info.symbol}` }}
        size="$bodyLg"
        color="$textSubdued"
      />
    </YStack>
  )
}
