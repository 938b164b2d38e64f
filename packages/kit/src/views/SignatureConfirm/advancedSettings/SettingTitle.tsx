import { IconButton, SizableText, XStack } from '@components/index'

/** The name of a setting that has to be explained. */
export const SettingTitle = ({ title, onExplain }: { title: string; onExplain: () => unknown }) => (
  <XStack alignItems="center" gap="$1">
    <SizableText size="$bodyMdMedium">{title}</SizableText>
    <IconButton
      icon="QuestionmarkOutline"
      title={`${title}?`}
      variant="tertiary"
      size="small"
      my="$-1.5"
      onPress={onExplain}
    />
  </XStack>
)
