import { readOrder, wrapForView, type PageReport } from '@bridge/siteView'
import { describePage } from './describePage'
import { holdSockets } from './holdSockets'
import { keepOwnSteps } from './keepOwnSteps'
import { stayInFrame } from './stayInFrame'

/** Makes the page one that a web view can lead: it keeps its own steps, and says where it is. */
export function joinWebView({ isOutermost }: { isOutermost: boolean }): void {
  // What a site's worker kept of its pages would forbid frames again, and nobody could take that out.
  Reflect.deleteProperty(Navigator.prototype, 'serviceWorker')
  if (!isOutermost) {
    keepOwnSteps()
    return
  }
  const wallet = window.parent
  const tell = (report: PageReport) => wallet.postMessage(wrapForView(report), '*')
  const { go } = keepOwnSteps(tell)
  describePage(tell)
  stayInFrame()

  window.addEventListener(
    'message',
    (event) => {
      const order = event.source === wallet ? readOrder(event.data) : undefined
      if (!order) return
      event.stopImmediatePropagation()
      if (order.kind === 'go') go(order.place)
      if (order.kind === 'holdSockets') holdSockets(order.isHeld)
      if (order.kind === 'leaveField' && document.activeElement instanceof HTMLElement) {
        document.activeElement.blur()
      }
    },
    true,
  )
}
