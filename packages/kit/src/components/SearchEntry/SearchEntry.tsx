import { focusRing, Icon, SizableText, XStack, type StackProps } from '@components/index'

/** Looks like the field of the search that it opens. */
export const SearchEntry = ({ children, ...props }: StackProps & { children: string }) => (
  <XStack
    role="button"
    minWidth={0}
    minHeight={44}
    alignItems="center"
    gap="$2"
    px="$4"
    borderRadius="$full"
    bg="$bgStrong"
    hoverStyle={{ bg: '$bgStrongActive' }}
    pressStyle={{ bg: '$bgStrongActive' }}
    focusVisibleStyle={focusRing}
    {...props}
  >
    <Icon name="SearchOutline" size="$5" color="$iconSubdued" />
    <SizableText size="$bodyLg" color="$textSubdued" numberOfLines={1} flex={1} userSelect="none">
      {children}
    </SizableText>
  </XStack>
)
