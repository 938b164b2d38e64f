import { Icon, SizableText, XStack, type IconName } from '@components/index'

/** A quiet remark. */
export const InformationItem = ({ icon, content }: { icon: IconName; content: string }) => (
  <XStack gap="$2">
    <Icon name={icon} size="$5" color="$iconSubdued" flexShrink={0} />
    <SizableText size="$bodyMd" color="$textSubdued" flex={1}>
      {content}
    </SizableText>
  </XStack>
)
