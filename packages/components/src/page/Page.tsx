import { useMemo, useRef, useState } from 'react'
import type { View } from 'react-native'
import { withStaticProperties } from '../utils/withStaticProperties'
import { WarningsProvider } from '../warnings/WarningsProvider'
import type { BasicPageProps } from './BasicPage'
import { PageBackButton } from './PageBackButton'
import { PageBody } from './PageBody'
import { PageCancelButton } from './PageCancelButton'
import { PageCloseButton } from './PageCloseButton'
import { PageClose } from './PageClose'
import { PageConfirmButton } from './PageConfirmButton'
import { PageContainer } from './PageContainer'
import { PageContext, usePageContext, type PageCloseExtra, type PageContextValue } from './PageContext'
import { Every } from './PageEvery'
import { PageFooter } from './PageFooter'
import { PageFooterActions } from './PageFooterActions'
import { PageHeader } from './PageHeader'
import { PageLifeCycle } from './PageLifeCycle'

type PageProps = BasicPageProps &
  Pick<PageContextValue, 'scrollEnabled' | 'scrollProps'> & {
    onMounted?: () => void
    onUnmounted?: () => void
    /** Called after `onUnmounted`, whatever closed the page. */
    onClose?: (extra?: PageCloseExtra) => void
  }

function BasePage(props: PageProps) {
  const { scrollEnabled = false, scrollProps, onMounted, onUnmounted, onClose, ...frame } = props
  const closeExtraRef = useRef<PageCloseExtra>(undefined)
  const { pagePortalId } = usePageContext()
  const [footer, setFooter] = useState<View | null>(null)
  const context = useMemo(
    () => ({ footerRef: { current: footer }, pagePortalId, scrollEnabled, scrollProps, closeExtraRef }),
    [footer, pagePortalId, scrollEnabled, scrollProps],
  )
  return (
    <PageContext value={context}>
      <PageLifeCycle
        onMounted={onMounted}
        onUnmounted={onUnmounted}
        onClose={onClose}
        closeExtraRef={closeExtraRef}
      />
      <WarningsProvider>
        <PageContainer footerSlot={setFooter} {...frame} />
      </WarningsProvider>
    </PageContext>
  )
}

/** A screen of the app, and its parts. */
export const Page = withStaticProperties(BasePage, {
  Header: PageHeader,
  Body: PageBody,
  Footer: PageFooter,
  FooterActions: PageFooterActions,
  ConfirmButton: PageConfirmButton,
  CancelButton: PageCancelButton,
  Close: PageClose,
  BackButton: PageBackButton,
  CloseButton: PageCloseButton,
  Every,
})
