/*
 * Shows a modal page that is locked from the start by its entry in LockedModalStack, which sets
 * both allowDisableClose and disableClose. One button lifts the lock through setOptions, another
 * goes on to the manual example.
 */
import { Layout } from '@components/gallery/Layout'
import { EDemoLockedModalRoutes, ERootModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'
import { needsAllowance, unlockCode } from './lockTexts'
import { useLockedHeader } from './useLockedHeader'

export function DemoConfigLockedViewModal() {
  const { pushModal, setOptions } = useDemoAppNavigation()
  // Called without options, it sets only the header button, so a rerender doesn't send
  // disableClose again and undo the unlocking.
  useLockedHeader()
  return (
    <Layout
      description="这是通过配置锁定 Modal 的例子"
      suggestions={[
        needsAllowance,
        '配置 IModalFlowNavigatorConfig 的时候，在相关页面下配置 disableClose: true 即可',
        '同样可以手动取消锁定',
      ]}
      boundaryConditions={[unlockCode]}
      elements={[
        primaryButton('下一个例子', () =>
          pushModal(ERootModalRoutes.DemoLockedModal, {
            screen: EDemoLockedModalRoutes.DemoManualLockedViewModal,
          }),
        ),
        primaryButton('取消锁定', () => setOptions({ disableClose: false })),
        renderTest('DemoConfigLockedViewModal'),
      ]}
    />
  )
}
