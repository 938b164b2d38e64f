/*
 * Introduces the locked modals: it lists what a lock changes and where its limits are, then opens
 * the first example. The page itself isn't locked, as its entry in LockedModalStack sets neither
 * allowDisableClose nor disableClose.
 */
import { Layout } from '@components/gallery/Layout'
import { EDemoLockedModalRoutes, ERootModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'
import { needsAllowance } from './lockTexts'

export function DemoLockedViewModal() {
  // The call below names the stack first and the page within it by screen; pushModal nests both
  // under the demo's modal route.
  const { pushModal } = useDemoAppNavigation()
  return (
    <Layout
      description="这是 Locked Modal 的演示"
      suggestions={[
        'Locked 的 Modal 无法通过点击空白处关闭',
        'Locked 的 Modal 无法通过点击返回键关闭',
        'Locked 的 Modal 左上角关闭按钮会隐藏',
        'Locked 的 Modal 在 iOS 平台无法向下滑动关闭 Modal',
        'Locked 的 Modal 在 iOS 平台显示的 Modal 回事堆叠样式',
        'Locked 的 Modal 可以通过代码取消锁定或者关闭',
      ]}
      boundaryConditions={[
        needsAllowance,
        'Locked 的 Modal 没有办法保持屏幕常亮，如果有需求需要单独处理',
        '如果前面有被 Locked 的 Modal，跳转到同级别 Stack 的其他 Modal，返回键会消失，除非将前面 Locked 的 Modal 取消锁定',
      ]}
      elements={[
        primaryButton('开始 Demo', () =>
          pushModal(ERootModalRoutes.DemoLockedModal, {
            screen: EDemoLockedModalRoutes.DemoConfigLockedModal,
          }),
        ),
        renderTest('DemoLockedViewModal'),
      ]}
    />
  )
}
