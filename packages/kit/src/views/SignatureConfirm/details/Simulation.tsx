import type { TxDisplaySimulation } from '@shared/types/txDisplay'
import { Assets } from './Assets'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** What the server found out by trying. */
export const Simulation = ({ component }: { component: TxDisplaySimulation }) => (
  <SignatureConfirmItem.Block p="$3">
    <Assets component={component} isSmallSize />
  </SignatureConfirmItem.Block>
)
