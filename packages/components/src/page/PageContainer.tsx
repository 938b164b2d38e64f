import type { ReactNode, Ref } from 'react'
import type { View } from 'react-native'
import { Keyboard } from '../keyboard/Keyboard'
import { Stack } from '../primitives/stacks'
import { BasicPage, type BasicPageProps } from './BasicPage'
import { usePageContext } from './PageContext'

type PageContainerProps = BasicPageProps & { footerSlot: Ref<View> }

const filling = { flexGrow: 1 }

function PageScroll({ children }: { children: ReactNode }) {
  const { scrollProps } = usePageContext()
  return (
    <Keyboard.AwareScrollView
      keyboardShouldPersistTaps="handled"
      {...scrollProps}
      contentContainerStyle={[filling, scrollProps?.contentContainerStyle]}
    >
      {children}
      {/* Room to scroll out from under a prompt. */}
      <Stack height="calc(var(--covered-bottom, 0px))" />
    </Keyboard.AwareScrollView>
  )
}

/** The page's content, scrolling where it asks for it, and its footer beneath. */
export function PageContainer({ footerSlot, children, ...frame }: PageContainerProps) {
  const { scrollEnabled } = usePageContext()
  return (
    <BasicPage {...frame}>
      {scrollEnabled ? <PageScroll>{children}</PageScroll> : <Stack flex={1}>{children}</Stack>}
      <Stack ref={footerSlot} />
    </BasicPage>
  )
}
