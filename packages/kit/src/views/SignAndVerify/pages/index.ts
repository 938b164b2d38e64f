/*
 * Maps the message route to its page through a dynamic import; `satisfies` checks the table's
 * type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalSignAndVerifyRoutes, type ModalSignAndVerifyParamList } from '@shared/routes'

export const signAndVerifyPages = {
  [EModalSignAndVerifyRoutes.SignAndVerifyMessage]: page(() => import('./SignAndVerifyMessage')),
} satisfies PageTable<ModalSignAndVerifyParamList>
