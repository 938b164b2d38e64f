/*
 * Locks and unlocks its modal page with two buttons that set disableClose directly. It starts
 * unlocked, since its entry in LockedModalStack sets allowDisableClose alone, and that setting is
 * what gives the buttons an effect.
 */
import { Layout } from '@components/gallery/Layout'
import { EDemoLockedModalRoutes, ERootModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'
import { lockCode, needsAllowance, unlockCode } from './lockTexts'
import { useLockedHeader } from './useLockedHeader'

export function DemoManualLockedViewModal() {
  // The lock is kept in the navigation options alone, not in state, so the page's own texts don't
  // follow it.
  const { pushModal, setOptions } = useDemoAppNavigation()
  useLockedHeader()
  return (
    <Layout
      description="这是手动锁定和解锁 Modal 的例子"
      suggestions={['使用方式设置 navigation.setOptions disableClose 属性']}
      boundaryConditions={[needsAllowance, lockCode, unlockCode]}
      elements={[
        primaryButton('下一个例子', () =>
          pushModal(ERootModalRoutes.DemoLockedModal, {
            screen: EDemoLockedModalRoutes.DemoRepeatManualLockedViewModal,
          }),
        ),
        primaryButton('锁定', () => setOptions({ disableClose: true })),
        primaryButton('取消锁定', () => setOptions({ disableClose: false })),
        renderTest('DemoManualLockedViewModal'),
      ]}
    />
  )
}
