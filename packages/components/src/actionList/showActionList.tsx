import { defaultLogger } from '@shared/logger/defaultLogger'
import { dismissKeyboard } from '../keyboard/dismissKeyboard'
import { ModalPortalProvider, type OpenerContexts } from '../overlay/openerContexts'
import { Portal } from '../portal/Portal'
import { BasicActionList, type ActionListProps } from './BasicActionList'

const leaveMs = 500

type ShowActionListProps = Omit<ActionListProps, 'renderTrigger' | 'defaultOpen'>

type ShowActionListOptions = OpenerContexts & {
  /** The layer's name, where that isn't the one over the pages. */
  portalContainer?: string
}

/** Opens a list of actions without a trigger, such as after a long press. */
export function showActionList(props: ShowActionListProps, options: ShowActionListOptions = {}): void {
  const { portalContainer = Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL, ...contexts } = options
  dismissKeyboard()
  if (props.trackID) defaultLogger.ui.actionList.actionListOpen({ trackId: props.trackID })
  const element = Portal.Render(
    portalContainer,
    <ModalPortalProvider contexts={contexts}>
      <BasicActionList
        {...props}
        defaultOpen
        onClose={() => {
          setTimeout(() => props.onClose?.())
          setTimeout(element.destroy, leaveMs)
        }}
      />
    </ModalPortalProvider>,
  )
}
