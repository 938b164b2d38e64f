/*
 * Drives the lock from React state instead of setting it at the press. The button flips isLocked,
 * the render that follows hands it to useLockedHeader, and that hook's layout effect writes it to
 * the navigation options.
 */
import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Button } from '@components/index'
import { EDemoLockedModalRoutes, ERootModalRoutes } from '@shared/routes'
import { primaryButton } from '../primaryButton'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'
import { lockCode, unlockCode } from './lockTexts'
import { useLockedHeader } from './useLockedHeader'

export function DemoRepeatManualLockedViewModal() {
  // Starts as true, so the page locks itself in its first layout effect, although its entry in
  // LockedModalStack only allows locking.
  const [isLocked, setIsLocked] = useState(true)
  const { pushModal, popStack } = useDemoAppNavigation()
  useLockedHeader({ disableClose: isLocked })
  return (
    <Layout
      description="这是手动锁定和解锁 Modal 的例子"
      suggestions={['使用方式设置 navigation.setOptions disableClose 属性']}
      boundaryConditions={[lockCode, unlockCode]}
      elements={[
        primaryButton('下一个例子', () =>
          pushModal(ERootModalRoutes.DemoLockedModal, {
            screen: EDemoLockedModalRoutes.DemoShouldPopOnClickBackdropViewModal,
          }),
        ),
        {
          title: '切换锁定',
          element: <Button onPress={() => setIsLocked(!isLocked)}>切换锁定</Button>,
        },
        primaryButton('关闭', popStack),
        renderTest('DemoRepeatManualLockedViewModal'),
      ]}
    />
  )
}
