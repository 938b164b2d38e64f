import {
  Badge,
  Icon,
  isIconName,
  Popover,
  SizableText,
  useClipboard,
  XStack,
  YStack,
  type PressEvent,
} from '@components/index'
import type { AddressBadge } from '@kit/states/jotai/contexts/historyList'
import { toBadgeType } from '@kit/utils/toBadgeType'

type TxHistoryAddressInfoProps = { address: string; badge: AddressBadge }

/** The press belongs to the badge, not to the row that it stands in. */
const keepPress = (event: PressEvent) => event.stopPropagation()

function AddressBadgeView({ badge: { label = '', type, icon = '' } }: { badge: AddressBadge }) {
  return (
    <Badge badgeType={toBadgeType(type)} display="none" $gtMd={{ display: 'flex' }} gap="$1">
      {isIconName(icon) && <Icon name={icon} size="$4" />}
      <Badge.Text>{label}</Badge.Text>
    </Badge>
  )
}

/** A known address, by its label. Tells more and copies the address when it is pressed. */
export default function TxHistoryAddressInfo({ address, badge }: TxHistoryAddressInfoProps) {
  const { copyText } = useClipboard()
  return (
    <Popover
      title={badge.label}
      placement="bottom-start"
      floatingPanelProps={{ maxWidth: 280 }}
      renderTrigger={
        // No button: it stands in a row that is one.
        <SizableText
          alignSelf="flex-start"
          maxWidth="100%"
          size="$bodyMd"
          color="$textSubdued"
          numberOfLines={1}
          hoverStyle={{ color: '$text', fontWeight: '500' }}
        >
          {badge.label}
        </SizableText>
      }
      renderContent={
        <YStack gap="$3" px="$5" pb="$5" $gtMd={{ p: '$3' }} onPress={keepPress} tabIndex={-1}>
          <XStack
            role="button"
            testID="account-network-trigger-button"
            alignItems="center"
            gap="$3"
            minHeight={44}
            onPress={(event) => {
              event.stopPropagation()
              return copyText(address)
            }}
          >
            <SizableText size="$bodyMd" flex={1}>
              {badge.tip || address}
            </SizableText>
            <Icon name="Copy3Outline" size="$5" color="$iconSubdued" />
          </XStack>
          <AddressBadgeView badge={badge} />
        </YStack>
      }
    />
  )
}
