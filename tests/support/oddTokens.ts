// Contracts that break what wallets expect of tokens, as code for `anvil_setCode`. They have 18 decimals and no name.

const caller = '33'
const self = '30'
const first = '600435'
const second = '602435'

const logTransfer = ({ from, to, amount }: Record<'from' | 'to' | 'amount', string>) =>
  `${amount}600052${to}${from}7fddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef60206000a3`

const answer = (byte: string) => `60${byte}60005260206000f3`

const selectors = { transfer: 'a9059cbb', approve: '095ea7b3' }

/** Does `body` when it is called so, and answers 18 to all else. */
const createToken = (body: string, call: keyof typeof selectors = 'transfer') =>
  `0x60003560e01c63${selectors[call]}14601957${answer('12')}5b${body}`

export const oddTokens = {
  /** Takes one unit for itself and passes on the rest. */
  feeTaking: createToken(
    logTransfer({ from: caller, to: self, amount: '6001' }) +
      logTransfer({ from: caller, to: first, amount: `6001${second}03` }) +
      answer('01'),
  ),
  /** Moves nothing and says so, without failing. */
  refusing: createToken(answer('00')),
  /** Claims that the address it is told has paid the caller. */
  lying: createToken(logTransfer({ from: first, to: caller, amount: second }) + answer('01')),
  /** Fails when an approval is to be changed. */
  keeping: createToken('60006000fd', 'approve'),
  /** Burns some forty times the usual fee when an approval is to be changed. */
  burning: createToken(`61ffff5b6001900380601d57${answer('01')}`, 'approve'),
}
