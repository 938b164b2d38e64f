import { useMemo, useState } from 'react'
import { Stack, TabStackNavigator } from '@components/index'
import { Footer } from '@kit/components/Footer'
import { SiteLayer } from '@kit/views/Discovery/browser/SiteLayer'
import { useTabRouterConfig } from './useTabRouterConfig'

export function TabNavigator() {
  const config = useTabRouterConfig()
  const [isCovered, setIsCovered] = useState(false)
  const tabs = useMemo(() => <TabStackNavigator config={config} footer={<Footer />} />, [config])
  return (
    <Stack flex={1}>
      <Stack flex={1} inert={isCovered} contentVisibility={isCovered ? 'hidden' : undefined}>
        {tabs}
      </Stack>
      <SiteLayer onCover={setIsCovered} />
    </Stack>
  )
}
