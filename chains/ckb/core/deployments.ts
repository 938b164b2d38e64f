import { KelvraLocalError } from '@shared/errors'
import type { CkbCellDep, CkbScript } from '../transactions/ckbTx'

/** A program on the chain, and where transactions find it. */
type Deployment = Pick<CkbScript, 'codeHash' | 'hashType'> & { dep: CkbCellDep; shortId?: number }

const MAINNET = 'mainnet'

const createDep = (txHash: string, depType: CkbCellDep['depType'], index = '0x0'): CkbCellDep => ({
  outPoint: { txHash, index },
  depType,
})
const lockDep = '0x71a7ba8fc96349fea0ed3a5c47992e3b4084b031a42264a018e0072e8172e46c'

/** Locks a cell to one key, as all accounts of the wallet do. */
export const keyLock: Deployment = {
  codeHash: '0x9bd7e06f3ecf4be0f2fcd2188b23f1b9fcc88e5d4b65a8637b17723bbda3cce8',
  hashType: 'type',
  dep: createDep(lockDep, 'depGroup'),
  shortId: 0,
}

/** Those that had short addresses. */
export const shortLocks: Deployment[] = [
  keyLock,
  {
    codeHash: '0x5c5069eb0857efc65e1bca0c07df34c31663b3622fd3876c876320fc9634e2a8',
    hashType: 'type',
    dep: createDep(lockDep, 'depGroup', '0x1'),
    shortId: 1,
  },
  {
    codeHash: '0xd369597ff47f29fbc0d47d2e3775370d1250b85140c670e4718af712983a2354',
    hashType: 'type',
    dep: createDep('0x4153a2014952d7cac45f285ce9a7c5c0c0e1b21f2d378b82ac1433cb11c25c4d', 'depGroup'),
    shortId: 2,
  },
]

/** What makes a cell hold a token: the newer standard, and the older one. */
export const tokenPrograms: Deployment[] = [
  {
    codeHash: '0x50bd8d6680b8b9cf98b73f3c08faf8b2a21914311954118ad6609be6e78a1b95',
    hashType: 'data1',
    dep: createDep('0xc07844ce21b38e4b071dd0e1ee3b0e27afd8d7532491327f39b786343f558ab7', 'code'),
  },
  {
    codeHash: '0x5e7a36a77e68eecc013dfa2fe6a23f3b6c344b04005808694ae6dd45eea4cfd5',
    hashType: 'type',
    dep: createDep('0xc7813f6a415144643970c2e88e0bb6ca6a8edc5dd7c1022746f628284a9936d5', 'code'),
  },
]

/** What makes a cell tell how a token of the newer standard counts. */
export const tokenFacts: Pick<CkbScript, 'codeHash' | 'hashType'> = {
  codeHash: '0x2c8c11c985da60b0a330c61a85507416d6382c130ba67f0c47ab071e00aec628',
  hashType: 'data1',
}

/** On a test network, other programs have these tasks: what is sent to them here would be lost there. */
export function checkIsMainnet(chainId: string): void {
  if (chainId !== MAINNET) throw new KelvraLocalError('Invalid chainId')
}

export const isOf = (
  { codeHash, hashType }: Pick<CkbScript, 'codeHash' | 'hashType'>,
  script: Pick<CkbScript, 'codeHash' | 'hashType'>,
): boolean => codeHash === script.codeHash && hashType === script.hashType
