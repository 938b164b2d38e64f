/*
 * Draws one row of the list as a radio button, with something leading, the texts and a mark if it
 * is chosen. It keeps no state: whether it is chosen and what a press does both come with the row.
 */
import { focusRing } from '../button/buttonVariants'
import { Icon } from '../icons/Icon'
import { Stack, XStack, YStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import type { SelectRow } from './SelectContext'
import { SelectItemView } from './SelectItemView'

/**
 * The list finds the row to focus by its role and `tabIndex` 0, so those two must stay as they are
 * here. The other rows have -1, which keeps them out of the tab order but lets a script focus
 * them.
 */
export function SelectRowView({ row, isStart }: { row: SelectRow; isStart: boolean }) {
  // Picks the icon's name, size and margin; the row's own sizes follow the `$md` props instead.
  const { md } = useMedia()
  return (
    <XStack
      role="radio"
      aria-checked={row.isChosen}
      tabIndex={isStart ? 0 : -1}
      testID={row.testID}
      alignItems="center"
      minHeight={36}
      px="$2"
      py="$1.5"
      borderRadius="$2"
      $md={{ minHeight: 48, py: '$2.5', borderRadius: '$3' }}
      opacity={row.disabled ? 0.5 : undefined}
      cursor={row.disabled ? 'not-allowed' : undefined}
      hoverStyle={{ bg: '$bgHover' }}
      pressStyle={{ bg: '$bgActive' }}
      focusVisibleStyle={{ ...focusRing, outlineOffset: -2 }}
      disabled={row.disabled}
      onPress={row.choose}
    >
      {row.leading && (
        <Stack mr="$3" minWidth="$5" alignItems="center" justifyContent="center">
          {row.leading}
        </Stack>
      )}
      <YStack flex={1}>
        <SelectItemView label={row.label} description={row.description} />
      </YStack>
      {row.isChosen ? (
        <Icon
          name={md ? 'CheckRadioSolid' : 'CheckLargeOutline'}
          size={md ? '$6' : '$4'}
          color="$iconActive"
          ml="$2"
          mr={md ? '$0.5' : 0}
        />
      ) : (
        <Stack width="$8" />
      )}
    </XStack>
  )
}
