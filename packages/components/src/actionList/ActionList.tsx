/*
 * Chooses how a list of actions opens. Where `md` doesn't match, it is a popover that belongs to
 * its trigger; otherwise a press hands the props to `showActionList`. The contexts and the portal
 * come from hooks, so they are read while rendering and kept for the press.
 */
import { useRef } from 'react'
import { Trigger } from '../actions/Trigger'
import { useOpenerContexts } from '../overlay/openerContexts'
import { useOverlayPortal } from '../overlay/WindowLayer'
import { useMedia } from '../style/useMedia'
import { withStaticProperties } from '../utils/withStaticProperties'
import { ActionListItem } from './ActionListItem'
import { BasicActionList, type ActionListProps } from './BasicActionList'
import { showActionList } from './showActionList'

const guardMs = 500

/** On phones the list stands by itself, so that it outlives a row that its own action removes. */
function ActionListFrame({ disabled, renderTrigger, ...props }: ActionListProps) {
  const { md } = useMedia()
  const contexts = useOpenerContexts()
  const portalContainer = useOverlayPortal()
  // Starts at -500, so that a press 100 ms after the page's start still opens the list: 100 + 500
  // is not below 500.
  const openedAt = useRef(-guardMs)
  if (!md) return <BasicActionList {...props} renderTrigger={renderTrigger} disabled={disabled} />

  const open = () => {
    // A second press within the guard time would put another list over the first.
    if (performance.now() - openedAt.current < guardMs) return
    openedAt.current = performance.now()
    showActionList(props, { ...contexts, portalContainer })
  }
  return (
    <Trigger disabled={disabled} onPress={open}>
      {renderTrigger}
    </Trigger>
  )
}

export const ActionList = withStaticProperties(ActionListFrame, {
  show: showActionList,
  Item: ActionListItem,
})
