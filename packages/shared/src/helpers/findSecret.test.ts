import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { findSecret } from './findSecret'

const { eth, apt } = presetNetworksMap
const hex = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'
const wif = 'KwdMAjGmerYanjeui5SHS7JkmpZvVipYvB2LJGU1ZxJwYvP98617'

it.each([
  ['phrase', `${'test '.repeat(11)}junk`],
  ['privateKey', ` ${hex}\n`],
  ['privateKey', `0x${hex}`],
  ['privateKey', hex.slice(0, -1)],
  ['privateKey', '5HueCGU8rMjxEXxiPuD5BDku4MkFqeZyd4dZ1jvhTVqvbTLvyT'],
  ['privateKey', '5HueCGU8rMjxEXxiPuD5BDku4MkFqeZyd4dZ1jvhTVqvbTLvyTJ'],
  ['privateKey', wif],
  ['privateKey', `PRIVATE_KEY=0x${hex}`],
  ['privateKey', `const privateKey = '${hex}';`],
  ['privateKey', `Private key: “0x${hex}”`],
  ['privateKey', `秘密鍵：${wif}`],
  ['privateKey', `my private key is 0x${hex}`],
  ['privateKey', `Private key 0x${hex}\nAddress: 0x70997970C51812dc3A010C7d01b50e0d17dc79C8`],
  ['privateKey', `privateKey ${hex.slice(0, 40)}\n${hex.slice(40)}`],
  ['privateKey', `Clé privée 1\n"${hex}"`],
  ['privateKey', `私钥0x${hex}`],
  ['privateKey', `PK ${hex}`],
  ['privateKey', `ETH_PK=${hex}`],
  ['privateKey', `0x${hex} (priv)`],
  ['privateKey', `Address: 0x70997970C51812dc3A010C7d01b50e0d17dc79C8 Private key: 0x${hex}`],
  ['privateKey', `{"privateKey":"0x${hex}","address":"0x70997970C51812dc3A010C7d01b50e0d17dc79C8"}`],
  ['privateKey', `p2wpkh:${wif}`],
  ['privateKey', `1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN2:${wif}`],
  ['privateKey', `my old wallet, ${wif}`],
  ['privateKey', `0x70997970C51812dc3A010C7d01b50e0d17dc79C8\t0x${hex}`],
  ['privateKey', `"0x70997970C51812dc3A010C7d01b50e0d17dc79C8","${hex}"`],
  ['privateKey', `Account 1 0x70997970C51812dc3A010C7d01b50e0d17dc79C8 ${hex}`],
  ['privateKey', `0x70997970C51812dc3A010C7d01b50e0d17dc79C8:${hex}`],
  ['privateKey', `${hex}:0x70997970C51812dc3A010C7d01b50e0d17dc79C8`],
  ['privateKey', `0x70997970C51812dc3A010C7d01b50e0d17dc79C8|0x${hex}`],
  ['privateKey', `${wif}=1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN2`],
  ['privateKey', `0x${hex.slice(0, 40)}\n${hex.slice(40)}`],
  ['privateKey', `"${wif.slice(0, 40)} ${wif.slice(40)}"`],
  ['privateKey', JSON.stringify([...Buffer.from(hex + hex, 'hex')], null, 2)],
  ['privateKey', '4Z7cXSyeFR8wNGMVXUE1TwtKn5D5Vu7FzEv69dokLv7KrQk7h6pu4LF8ZRR9yQBhc7uSM6RTTZtU1fmaxiNrxXrs'],
  [
    'privateKey',
    'xprv9s21ZrQH143K3QTDL4LXw2F7HEK3wJUD2nW2nRk4stbPy6cq3jPPqjiChkVvvNKmPGJxWUtg6LnF5kejMRNNU3TGtRBeJgk33yuGBxrMPHi',
  ],
  [
    'privateKey',
    'xprv9s21ZrQH143K3QTDL4LXw2F7HEK3wJUD2nW2nRk4stbPy6cq3jPPqjiChkVvvNKmPGJxWUtg6LnF5k\nejMRNNU3TGtRBeJgk33yuGBxrMPHi',
  ],
  [
    'privateKey',
    'Ltpv76uYQaH1nxTat6LkgkmTnZtVgviHpQJvPiSeEaryeunhMu6TUGu8cuqH3L9bNEawSbcQCwAQFDX2KAxPopykEXGwNm7XX2NWkLMcpd1ZNrc',
  ],
  [
    'privateKey',
    'dgpv57HZnncE8cPd8yyrbwSqKXMoqRrnNKUF6om1VgVQjhUKE2wVg5RQqd89igDRZg2EReiaTDa3dSqLzUxSC22kK3ANaN6aMSTPwa2uKHq4j5s',
  ],
  [
    'privateKey',
    'F6rxzJip4oW5zw7wPegmpXn2KEfgEjiuEuphtEso6Jg4R4hMybUwNKAerQoqfrGSivkKtLbGPWyJfFYanCaa9tLpKqxRk2Q1Ydn1Z5Kj4YG5YevY',
  ],
  [
    undefined,
    'Ltub2Y5t1MhZ36zYVy3awNFqs9ii8VQUtesaUEYfuZdGb6aHxGHXoBwZdWwYHhANbZPfEHF9teBmR5TCwqwn3VpCVbxvocWQDPGNMcQ5QyBuDMp',
  ],
  ['privateKey', 'nsec1vl029mgpspedva04g90vltkh6fvh240zqtv9k0t9af8935ke9laqsnlfe5'],
  [undefined, '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'],
  [undefined, 'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr'],
  [undefined, 'cosmosvaloper1sjllsnramtg3ewxqwwrwjxfgc4n4ef9u2lcnj0'],
  [undefined, 'TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA'],
  [undefined, 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v 25USDC'],
  [undefined, 'f33zwchxeqxerb7yavb6fgr3dthn4w5xo4uffwtux77d2hfjhmpf7ucyyzeasthxf555u2j3tfj6vy34ajeqeq'],
  [undefined, '29d222ce763455e3d7a09a665ce554f00ac89d2e99a1a83d267170c6'],
  [undefined, `wc:${hex}@2?relay-protocol=irn&symKey=${hex}`],
  [undefined, `kelvra-wallet://wc?uri=wc%3A${hex}%402%3FsymKey%3D${hex}`],
  [undefined, `https://explorer.example/?tx=0x${hex}`],
  [undefined, `https://shop.example/order?key=${hex}`],
  [undefined, `explorer.example/tx/${hex}#out=0`],
  [undefined, `0x${hex}::usdc::USDC`],
  [undefined, `ibc/${hex.toUpperCase()}`],
  [undefined, `0:${hex}`],
  ['privateKey', `${hex}\n${wif}`],
  [undefined, `monkey.example/tx?id=${hex}`],
  [undefined, `0x${hex} rent`],
  [undefined, `rent 0x${hex}`],
  [undefined, `1. 0x${hex}`],
  [undefined, `vente privée 0x${hex}`],
  [undefined, `public key 0x${hex}`],
  [undefined, `https://shop.example/order?pk=${hex}`],
  [undefined, `Transaction hash: 0x${hex}`],
  [undefined, 'Wrapped stETH v2'],
  [undefined, '0x70997970C51812dc3A010C7d01b50e0d17dc79C8 2000000000000000000'],
  [undefined, '5GrwvaEF5zXb26Fz9rcQpDWS57CtERHpNehXCPcNoHGKutQY 125'],
  [undefined, '5GrwvaEF5zXb26Fz9rcQpDWS57CtERHpNehXCPcNoHGKutQY scam'],
  [undefined, 'privacy.example/a-long-page-about-how-to-keep-what-nobody-else-should-know'],
])('finds %s in "%s"', (kind, text) => expect(findSecret(text)).toBe(kind))

it('takes 64 digits for a token where tokens have as many', () => {
  const found = [eth, apt].map(({ id }) => findSecret(`0x${hex}`, { networkId: id }))
  expect(found).toEqual(['privateKey', undefined])
})
