/*
 * Writes real transactions with the library's codec and lets `checkBuiltTx` compare them with a
 * request. Small builders give the instructions, `writeScript` puts them into a script, and
 * `check` puts that into a transaction. Network, fee and payments fit in all cases, so a refusal
 * can come from the script alone.
 */
import { addressFromLockupScript, codec } from '@alephium/web3'
import { expect, it } from 'vitest'
import { checkBuiltTx } from './checkBuiltTx'
import { EAlphTxType } from './encodedTx'
import type { EncodedTxAlph } from './encodedTx'

type Script = Parameters<typeof codec.script.scriptCodec.encode>[0]
type Instr = Script['methods'][number]['instrs'][number]

const toBytes = (hex: string) => Uint8Array.from(Buffer.from(hex, 'hex'))
/**
 * The address below is made from this script, so an instruction that pushes the script reads back
 * as the signer's address.
 */
const ownScript = { kind: 'P2PKH' as const, value: toBytes('01'.repeat(32)) }
const address = addressFromLockupScript(ownScript)
const token = 'ab'.repeat(32)

const pushBytes = (hex: string): Instr => ({ name: 'BytesConst', code: 0x14, value: toBytes(hex) })
const pushNumber = (value: bigint): Instr => ({ name: 'U256Const', code: 0x13, value })
const approveCoins: Instr = { name: 'ApproveAlph', code: 0xa2 }
/**
 * The three pieces are code, fields and variables. Joined they give `c0def1e1d500`, the bytecode
 * that the deployment asks for.
 */
const create: Instr[] = [
  ...['c0de', 'f1e1d5', '00'].map(pushBytes),
  { name: 'CreateContract', code: 0xad },
  { name: 'Pop', code: 0x18 },
]
/**
 * `Dup` leaves two copies of the address, one for each approval. `ApproveAlph` takes the upper
 * copy and the coins; the lower copy then goes with the token's id and the 7 to `ApproveToken`.
 */
const approve = (coins: bigint): Instr[] => [
  { name: 'AddressConst', code: 0x15, value: ownScript },
  { name: 'Dup', code: 0x7a },
  pushNumber(coins),
  approveCoins,
  pushBytes(token),
  pushNumber(7n),
  { name: 'ApproveToken', code: 0xa3 },
]

/**
 * One method, because the check of a deployment turns down a script with more.
 */
const writeScript = (instrs: Instr[]): Script => ({
  methods: [
    {
      isPublic: true,
      usePreapprovedAssets: true,
      useContractAssets: false,
      usePayToContractOnly: false,
      argsLength: 0,
      localsLength: 0,
      returnLength: 0,
      instrs,
    },
  ],
})
const toHex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')

/**
 * Gas and price equal those written into the transaction by `check`, or the fee would be refused
 * before the script is looked at.
 */
const signer = { signerAddress: address, gasAmount: 20_000, gasPrice: '5' }
const check = (encodedTx: EncodedTxAlph, instrs: Instr[]) =>
  checkBuiltTx({
    encodedTx,
    address,
    isTestnet: false,
    unsignedTx: toHex(
      codec.unsignedTxCodec.encode({
        version: 0,
        networkId: 0,
        statefulScript: { kind: 'Some', value: writeScript(instrs) },
        gasAmount: 20_000,
        gasPrice: 5n,
        inputs: [],
        fixedOutputs: [],
      }),
    ),
  })

it('signs for a new contract with what the site has told of it, and nothing else', () => {
  // The bytecode is in capitals, while the script's bytes are read as small letters: the case of
  // the digits must not matter.
  const params = {
    ...signer,
    bytecode: 'C0DEF1E1D500',
    initialAttoAlphAmount: '300',
    initialTokenAmounts: [{ id: token, amount: '7' }],
  }
  const encodedTx: EncodedTxAlph = { type: EAlphTxType.DeployContract, params }
  expect(check(encodedTx, [...approve(300n), ...create]).gasAmount).toBe(20_000)
  // In turn: one unit of coins too many, other code in place of `c0de`, and one more instruction
  // that moves coins after the contract is made.
  for (const instrs of [
    [...approve(301n), ...create],
    [...approve(300n), pushBytes('bad0'), ...create.slice(1)],
    [...approve(300n), ...create, { name: 'TransferAlphFromSelf', code: 0xa8 } as const],
  ]) {
    expect(() => check(encodedTx, instrs)).toThrow('another contract')
  }
})

it('signs the very script that the site wants to run', () => {
  const bytecode = toHex(codec.script.scriptCodec.encode(writeScript(approve(1n))))
  const encodedTx: EncodedTxAlph = { type: EAlphTxType.ExecuteScript, params: { ...signer, bytecode } }
  expect(check(encodedTx, approve(1n)).scriptOpt).toBe(bytecode)
  // The two scripts differ in a single number, 1 against 2 coins approved, and that has to be
  // enough.
  expect(() => check(encodedTx, approve(2n))).toThrow('another script')
})
