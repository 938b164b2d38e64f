/*
 * Puts the swap form's page container inside the swap accounts.
 */
import { SwapPageContainer } from '../form/SwapPageContainer'
import { SwapAccounts } from './SwapAccounts'

export default function Swap() {
  return (
    <SwapAccounts>
      <SwapPageContainer />
    </SwapAccounts>
  )
}
