import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'

/** What a contract begins with: `StateInit` of TON's schema `block.tlb`. Its address is the hash of this. */
export const buildStateInit = ({ code, data }: { code: Cell; data: Cell }): Cell =>
  // Of five optional parts, only these two are there.
  new CellBuilder().storeUint(0b00110, 5).storeRef(code).storeRef(data).build()
