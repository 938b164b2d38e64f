export declare const createWebViewExtension: (options: { origin: string; folder: string }) => string[]
