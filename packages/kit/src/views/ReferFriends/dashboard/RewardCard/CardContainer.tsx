import { listItemPressStyle, YStack, type StackProps } from '@components/index'

/** With `onPress` all of it can be pressed. */
export const CardContainer = ({ children, onPress, ...props }: StackProps) => (
  <YStack
    gap="$3"
    p="$4"
    borderWidth={1}
    borderColor="$borderSubdued"
    borderRadius="$4"
    bg="$bgSubdued"
    {...(onPress && { ...listItemPressStyle, role: 'button', cursor: 'pointer', onPress })}
    {...props}
  >
    {children}
  </YStack>
)
