/*
 * Switches what a press on the modal's backdrop does: go back one page or leave the whole modal.
 * State holds the choice, an effect passes it to the navigation options, and the texts are chosen
 * from it.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Button } from '@components/index'
import { useDemoAppNavigation } from '../useDemoAppNavigation'
import { leaveCode, popCode } from './lockTexts'

const pops = '返回上一页'
const leaves = '退出整个 Modal'

export function DemoShouldPopOnClickBackdropViewModal() {
  const [shouldPopOnClickBackdrop, setShouldPop] = useState(true)
  const { setOptions } = useDemoAppNavigation()
  // setOptions is a new function on each render. As an effect event it stays out of the
  // dependencies, so the effect runs on mount and when the choice changes.
  const apply = useEffectEvent(setOptions)
  useEffect(() => apply({ shouldPopOnClickBackdrop }), [shouldPopOnClickBackdrop])
  return (
    <Layout
      description="这是 shouldPopOnClickBackdrop 的使用例子"
      suggestions={[
        '设置 navigation.setOptions shouldPopOnClickBackdrop属性, 然后点击 Modal 的背景测试不同的效果',
      ]}
      boundaryConditions={[popCode, leaveCode]}
      elements={[
        {
          title: `当前为: 点击 Modal 背景时${shouldPopOnClickBackdrop ? pops : leaves}`,
          element: (
            <Button variant="primary" onPress={() => setShouldPop(!shouldPopOnClickBackdrop)}>
              {`切换为点击 Modal 背景时 ${shouldPopOnClickBackdrop ? leaves : pops}`}
            </Button>
          ),
        },
      ]}
    />
  )
}
