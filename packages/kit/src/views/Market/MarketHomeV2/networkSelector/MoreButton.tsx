/*
 * Shows a trigger and, anchored to it, a popover in which a network can be searched for and
 * chosen. One state says whether the popover is open: the trigger flips it, the popover reports
 * its own changes to it, and a choice sets it to false.
 */
import { useRef, useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { Button, Popover, Stack, type ButtonProps, type PopoverProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { NetworksSearchPanel } from './NetworksSearchPanel'

type MoreButtonProps = Omit<ButtonProps, 'children' | 'onPress'> &
  Pick<PopoverProps, 'placement'> & {
    networks?: readonly ServerNetwork[]
    selectedNetworkId?: string
    onNetworkSelect?: (network: ServerNetwork) => unknown
    /** Takes the button's place. */
    customTrigger?: (isOpen: boolean, toggle: () => void) => ReactNode
  }

/** Opens the list of all networks. */
export function MoreButton(props: MoreButtonProps) {
  // What remains in `button` reaches only the built-in button. It is spread before `onPress`, so a
  // caller may change the size or variant but can't replace the toggling.
  const { networks, selectedNetworkId, onNetworkSelect, customTrigger, placement, ...button } = props
  const { formatMessage } = useIntl()
  const [isOpen, setIsOpen] = useState(false)
  // Sits on the wrapper and not on the button, so the popover has the same anchor when a custom
  // trigger is drawn.
  const anchor = useRef<View>(null)
  const toggle = () => setIsOpen(!isOpen)
  // The caller hears of the network first, then the popover closes.
  const select = (network: ServerNetwork) => {
    onNetworkSelect?.(network)
    setIsOpen(false)
  }
  return (
    <>
      <Stack ref={anchor} flexShrink={0}>
        {customTrigger?.(isOpen, toggle) ?? (
          <Button
            size="small"
            variant="tertiary"
            iconAfter={isOpen ? 'ChevronTopSmallOutline' : 'ChevronDownSmallOutline'}
            aria-expanded={isOpen}
            {...button}
            onPress={toggle}
          >
            {formatMessage({ id: ETranslations.global_more })}
          </Button>
        )}
      </Stack>
      <Popover
        title={formatMessage({ id: ETranslations.global_select_network })}
        open={isOpen}
        onOpenChange={setIsOpen}
        anchor={anchor}
        placement={placement}
        floatingPanelProps={{ width: 384 }}
        renderContent={
          <NetworksSearchPanel networks={networks} networkId={selectedNetworkId} onNetworkSelect={select} />
        }
      />
    </>
  )
}
