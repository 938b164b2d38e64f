/*
 * Declares the interaction events of buttons, dialogs, popovers and action lists. All target both
 * the server and the local log, except dialogConfirm, which stays local. No method looks at
 * trackId at run time; for the first three groups the parameter type demands it, while action
 * lists accept any object.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer } from '../base'

/** Only elements that carry a tracking id are recorded. */
type TrackedElement = { trackId: string; type?: string }

class ButtonScene extends BaseScene {
  @LogToServer() @LogToLocal() click(element: TrackedElement) {
    // The spread comes second, so the element's own type wins over the default: { trackId: 'a' }
    // gives type 'click', but { trackId: 'a', type: 'tab' } gives 'tab'. longPress works the same
    // way.
    return { type: 'click', ...element }
  }

  @LogToServer() @LogToLocal() longPress(element: TrackedElement) {
    return { type: 'longPress', ...element }
  }
}

class DialogScene extends BaseScene {
  @LogToLocal() dialogConfirm(element: TrackedElement) {
    return element
  }
}

class PopoverScene extends BaseScene {
  @LogToServer() @LogToLocal() popoverOpen(element: TrackedElement) {
    return element
  }

  @LogToServer() @LogToLocal() popoverClose(element: TrackedElement) {
    return element
  }
}

class ActionListScene extends BaseScene {
  @LogToServer() @LogToLocal() actionListOpen(element: object) {
    return element
  }

  @LogToServer() @LogToLocal() actionListClose(element: object) {
    return element
  }
}

export class UIScope extends BaseScope {
  readonly scopeName = EScopeName.ui
  readonly button = this.createScene('button', ButtonScene)
  readonly dialog = this.createScene('dialog', DialogScene)
  readonly popover = this.createScene('popover', PopoverScene)
  readonly actionList = this.createScene('actionList', ActionListScene)
}
