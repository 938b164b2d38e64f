import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { ETabEarnRoutes, TabEarnParamList } from '@shared/routes'
import { EarnHomeWithProvider } from '../EarnHome'
import { useNavigateToNativeEarnPage } from '../home/useNavigateToNativeEarnPage'

export default function EarnHome() {
  const { params } = useAppRoute<TabEarnParamList, ETabEarnRoutes.EarnHome>()
  const isElsewhere = useNavigateToNativeEarnPage()
  return (
    <Page fullPage>
      <Page.Header headerShown={false} />
      {!isElsewhere && <EarnHomeWithProvider defaultTab={params?.tab} />}
    </Page>
  )
}
