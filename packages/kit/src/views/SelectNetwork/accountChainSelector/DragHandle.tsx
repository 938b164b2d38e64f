/*
 * Draws the grip of a row and puts the pointer and key handlers from its props on it. It can take
 * the focus and carries the network's name, so that keyboard and screen reader users can tell the
 * grips apart.
 */
import type { KeyboardEvent } from 'react'
import type { PointerEvent } from 'react-native'
import { useIntl } from 'react-intl'
import { Icon, Stack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type DragHandleProps = {
  name: string
  onPointerDown: (event: PointerEvent) => void
  onKeyDown: (event: KeyboardEvent) => void
}

export function DragHandle({ name, ...events }: DragHandleProps) {
  const { formatMessage } = useIntl()
  // Without `touchAction` the browser could take the finger's movement for scrolling and cancel
  // the drag.
  return (
    <Stack
      role="button"
      aria-label={formatMessage({ id: ETranslations.network_selector_move }, { network: name })}
      tabIndex={0}
      width="$11"
      height="$11"
      mr={-12}
      alignItems="center"
      justifyContent="center"
      cursor="grab"
      touchAction="none"
      {...events}
    >
      <Icon name="DragOutline" size="$5" color="$iconSubdued" />
    </Stack>
  )
}
