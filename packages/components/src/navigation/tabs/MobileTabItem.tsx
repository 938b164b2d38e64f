import { Icon } from '../../icons/Icon'
import type { IconName } from '../../icons/findDrawing'
import type { StackProps } from '../../primitives/createStack'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'

type MobileTabItemProps = Omit<StackProps, 'children'> & {
  icon?: IconName
  label?: string
  selected?: boolean
}

export const MobileTabItem = ({ icon, label, selected = false, ...props }: MobileTabItemProps) => (
  <YStack alignItems="center" justifyContent="center" py="$1.5" userSelect="none" {...props}>
    {icon && <Icon name={icon} size="$7" flexShrink={0} color={selected ? '$iconActive' : '$iconSubdued'} />}
    {label && (
      <SizableText
        size="$headingXxs"
        numberOfLines={1}
        mt="$0.5"
        // On the smallest phones, a long name needs what its neighbours leave free.
        mx="$-0.5"
        maxWidth="calc(100% + 4px)"
        color={selected ? '$text' : '$textSubdued'}
      >
        {label}
      </SizableText>
    )}
  </YStack>
)
