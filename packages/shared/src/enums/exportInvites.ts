/** What a list of rewards is about. */
export enum EExportSubject {
  HardwareSales = 'HardwareSales',
  Onchain = 'Onchain',
  Perp = 'Perp',
}

export enum EExportTimeRange {
  All = 'all',
  OneMonth = '1month',
  ThreeMonths = '3months',
  SixMonths = '6months',
}

export enum EExportTab {
  Earn = 'Earn',
  Perp = 'Perp',
}
