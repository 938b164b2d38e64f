import { Page } from '@components/index'
import { BrowserHomeHeader } from '../browser/BrowserHomeHeader'
import { Dashboard } from '../dashboard/Dashboard'
import { withBrowserProvider } from '../hooks/withBrowserProvider'

/** The browser's first page. Sites are shown over it. */
export default withBrowserProvider(function MobileBrowser() {
  return (
    <Page fullPage>
      <Page.Header headerShown={false} />
      <BrowserHomeHeader />
      <Dashboard />
    </Page>
  )
})
