/*
 * Draws the button with the coin's image, its name and a chevron, and adds a spinner while
 * isLoading is set. It keeps no state, and what a press does is up to whoever renders it. Further
 * props are spread after the defaults and so override them.
 */
import { focusRing, Icon, SizableText, Spinner, XStack, type StackProps } from '@components/index'
import { PerpTokenImage } from '../PerpTokenImage'

type SelectorTriggerProps = Omit<StackProps, 'children'> & { coin: string; isLoading?: boolean }

/** The market that is shown. */
export const SelectorTrigger = ({ coin, isLoading = false, ...props }: SelectorTriggerProps) => (
  <XStack
    role="button"
    aria-haspopup="dialog"
    alignItems="center"
    gap="$2"
    height={44}
    pl="$1.5"
    pr="$2"
    ml="$-1.5"
    borderRadius="$full"
    hoverStyle={{ bg: '$bgHover' }}
    pressStyle={{ bg: '$bgActive' }}
    focusVisibleStyle={focusRing}
    {...props}
  >
    <PerpTokenImage coin={coin} />
    <SizableText size="$headingLg" numberOfLines={1} userSelect="none">
      {coin}
    </SizableText>
    <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
    {isLoading && <Spinner size="small" />}
  </XStack>
)
