/*
 * Plays a script's instructions through on a stack of texts, without running it, and compares the
 * outcome with the request. Approvals are collected in `approved`, and whatever lies on the stack
 * when the contract is made goes into `made`. An instruction that isn't known here ends the check
 * with false.
 */
import { addressFromLockupScript, binToHex, codec, MINIMAL_CONTRACT_DEPOSIT } from '@alephium/web3'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { EncodedTxAlph } from './encodedTx'

type Params = Extract<EncodedTxAlph, { type: 'DeployContract' }>['params']

/**
 * Whether a script does nothing but make the contract that a site asked for, with the coins and tokens that it is to
 * get. A node writes that script.
 */
export function checkDeployScript({ script, params }: { script: string; params: Params }): boolean {
  const { methods } = codec.script.scriptCodec.decode(bytesHelpers.hexToBytes(script))
  const stack: string[] = []
  const approved: string[] = []
  let made: string | undefined
  // A second creation fits no branch once `made` is set, and so gives false.
  for (const instr of methods.flatMap(({ instrs }) => instrs)) {
    if (instr.name === 'U256Const') stack.push(instr.value.toString())
    else if (/^U256Const[0-5]$/.test(instr.name)) stack.push(instr.name.slice(-1))
    else if (instr.name === 'BytesConst') stack.push(binToHex(instr.value))
    else if (instr.name === 'AddressConst') stack.push(addressFromLockupScript(instr.value))
    else if (instr.name === 'Dup') stack.push(stack.at(-1) ?? '')
    else if (instr.name === 'ApproveAlph') approved.push(stack.splice(-2).join(' '))
    else if (instr.name === 'ApproveToken') approved.push(stack.splice(-3).join(' '))
    else if (instr.name.startsWith('CreateContract') && made === undefined) made = stack.splice(0).join(' ')
    // What the contract is called is left on the stack.
    else if (instr.name !== 'Pop') return false
  }
  const { signerAddress, bytecode, initialTokenAmounts = [], issueTokenAmount, issueTokenTo } = params
  // A site that names no coins gets the least deposit, so the script has to approve exactly that.
  const { initialAttoAlphAmount = MINIMAL_CONTRACT_DEPOSIT.toString() } = params
  // Written like the entries of `approved`: address and coins, or address, token id and amount.
  const wanted = [
    `${signerAddress} ${initialAttoAlphAmount}`,
    ...initialTokenAmounts.map(({ id, amount }) => `${signerAddress} ${id} ${amount}`),
  ]
  // `c0de f1e1d5 00` falls into code, fields and variables. Anything after them is the amount of a
  // new token and who gets it.
  const [code = '', fields = '', variables = '', ...issued] = made?.split(' ') ?? []
  // Approvals may come in any order, but one too many or too few makes the texts differ. Values
  // for a new token that the site left out are dropped, so the script must not have them either.
  return (
    methods.length === 1 &&
    approved.toSorted().join() === wanted.toSorted().join() &&
    `${code}${fields}${variables}` === bytecode.toLowerCase() &&
    issued.join() === [issueTokenAmount, issueTokenTo].filter(Boolean).join()
  )
}
