import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, Popover, SizableText, Skeleton, XStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { ETranslations } from '@shared/locale/ETranslations'

export type AmountBalanceProps = {
  value?: string
  loading?: boolean
  onPress?: () => unknown
  /** Stands in place of the wallet icon. */
  iconText?: string
  popoverContent?: ReactNode
}

type Props = AmountBalanceProps & {
  /** A press fills in all of it. */
  enableMaxAmount?: boolean
  isTight?: boolean
}

const quiet = { size: '$bodyMd', color: '$textSubdued' } as const

/** What there is of the token that the amount is of. */
export function AmountBalance(props: Props) {
  const { value, loading = false, onPress, iconText, popoverContent, enableMaxAmount, isTight } = props
  const { formatMessage } = useIntl()
  if (loading) return <Skeleton width="$20" height="$5" />
  if (!value) return null
  const line = (
    <XStack
      role={onPress && 'button'}
      alignItems="center"
      gap="$1.5"
      py="$1"
      pl="$2"
      pr={isTight ? 0 : '$2'}
      mr={isTight ? 0 : '$-2'}
      hitSlop={{ top: 8, bottom: 8 }}
      borderRadius="$2"
      userSelect="none"
      // At 200% zoom one line would push "Max" out of the page.
      $xs={{ flexShrink: 1, flexWrap: 'wrap', justifyContent: 'flex-end' }}
      {...(enableMaxAmount && listItemPressStyle)}
      onPress={onPress}
    >
      {iconText ? (
        <SizableText {...quiet}>{iconText}</SizableText>
      ) : (
        <Icon name="WalletOutline" size="$4.5" color="$iconSubdued" />
      )}
      <NumberSizeableTextWrapper formatter="balance" hideValue numberOfLines={1} {...quiet}>
        {value}
      </NumberSizeableTextWrapper>
      {enableMaxAmount && (
        <SizableText size="$bodyMdMedium" color="$textInteractive">
          {formatMessage({ id: ETranslations.send_max })}
        </SizableText>
      )}
    </XStack>
  )
  if (!popoverContent) return line
  return <Popover title="" showHeader={false} renderTrigger={line} renderContent={popoverContent} />
}
