/*
 * Four tabs for looking into cloud sync: one table component used for both local and server items,
 * told apart by activeTab, then a status check and a debug panel. Title and tab names are written
 * out in Chinese and don't go through the translations.
 */
import { Page, Tabs } from '@components/index'
import { DebugPanel } from '../cloudSync/debug/DebugPanel'
import { StatusPanel } from '../cloudSync/debug/StatusPanel'
import { SyncItemTable } from '../cloudSync/debug/SyncItemTable'

/** For developers, who read it in the language of the team. */
export default function VudadCloudSyncDebug() {
  return (
    <Page>
      <Page.Header title="云同步数据调试" />
      <Page.Body>
        <Tabs.Container renderTabBar={(bar) => <Tabs.TabBar {...bar} scrollable />}>
          <Tabs.Tab name="本地数据">
            <SyncItemTable activeTab="local" />
          </Tabs.Tab>
          <Tabs.Tab name="云端数据">
            <SyncItemTable activeTab="server" />
          </Tabs.Tab>
          <Tabs.Tab name="状态检查">
            <StatusPanel />
          </Tabs.Tab>
          <Tabs.Tab name="调试面板">
            <DebugPanel />
          </Tabs.Tab>
        </Tabs.Container>
      </Page.Body>
    </Page>
  )
}
