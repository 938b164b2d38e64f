/** Forms that one key's address can take. The TON, Kaspa and Alephium texts end stored account ids. */
export enum EAddressEncodings {
  P2PKH = 'P2PKH',
  P2SH_P2WPKH = 'P2SH_P2WPKH',
  P2WPKH = 'P2WPKH',
  P2WSH = 'P2WSH',
  P2TR = 'P2TR',
  TON_V4R2 = 'TON_V4R2',
  KASPA_ORG = 'KASPA_ORG',
  ALPH_P2PKH = 'ALPH_P2PKH',
  ALPH_P2SH = 'ALPH_P2SH',
  ALPH_P2C = 'ALPH_P2C',
  ALPH_P2MPKH = 'ALPH_P2MPKH',
}
