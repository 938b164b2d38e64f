/*
 * Two tables that tie each Perp route to the page that draws it: one for the tab, one for the
 * modals. Every page sits behind a dynamic import, so its code loads when the route is first
 * needed and not together with the table. The satisfies clauses check the keys against the route
 * lists and still keep each table's exact type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalPerpRoutes,
  ETabPerpRoutes,
  type ModalPerpParamList,
  type TabPerpParamList,
} from '@shared/routes'

export const perpPages = {
  [ETabPerpRoutes.TabPerp]: page(() => import('./Perp'), {
    translationId: ETranslations.global_perp,
    rewrite: '/',
    headerShown: false,
  }),
} satisfies PageTable<TabPerpParamList>

export const perpModalPages = {
  [EModalPerpRoutes.MobilePerpMarket]: page(() => import('./MobilePerpMarket')),
  [EModalPerpRoutes.MobileTokenSelector]: page(
    () => import('../components/TokenSelector/MobileTokenSelector'),
  ),
  [EModalPerpRoutes.MobileDepositWithdrawModal]: page(
    () => import('../components/DepositWithdraw/MobileDepositWithdrawModal'),
  ),
  [EModalPerpRoutes.MobileSetTpsl]: page(() => import('../components/OrderInfoPanel/SetTpslModal')),
  [EModalPerpRoutes.PerpTradersHistoryList]: page(
    () => import('../components/OrderInfoPanel/PerpTradersHistoryListModal'),
  ),
  [EModalPerpRoutes.PerpsInviteeRewardModal]: page(() => import('../inviteeRewards/PerpsInviteeRewardModal')),
} satisfies PageTable<ModalPerpParamList>
