/** The two tabs of the import page. */
export enum EOnboardingV2ImportPhraseOrPrivateKeyTab {
  Phrase = 'phrase',
  PrivateKey = 'privateKey',
}
