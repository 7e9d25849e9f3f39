import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import {
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type LaunchOptions,
} from 'playwright-core';

const INSTALLED = [
  process.env.CHROMIUM,
  '/usr/bin/chromium',
  '/usr/bin/chromium-browser',
  '/usr/bin/google-chrome',
];

export const PHONE = { width: 412, height: 915 };

const PACKED = 'node_modules/@sparticuz/chromium/bin';
const UNPACKED = resolve('node_modules/.cache/browser');
const FONTS =
  '<fontconfig><dir prefix="relative">../../@expo-google-fonts/heebo</dir></fontconfig>';

/** Unpacks into the project: the package itself would use the shared temporary folder. */
function unpackedBrowser(): LaunchOptions {
  if (!existsSync(UNPACKED)) {
    const half = `${UNPACKED}-${process.pid}`;
    const unpack = (name: string) => brotliDecompressSync(readFileSync(`${PACKED}/${name}.br`));
    mkdirSync(half, { recursive: true });
    writeFileSync(`${half}/chromium`, unpack('chromium'), { mode: 0o755 });
    writeFileSync(`${half}/fonts.conf`, FONTS);
    execFileSync('tar', ['-x', '-C', half], { input: unpack('al2023.tar') });
    renameSync(half, UNPACKED);
  }
  // Servers lack the libraries and fonts that a browser needs.
  const env: NodeJS.ProcessEnv = { ...process.env, LD_LIBRARY_PATH: `${UNPACKED}/lib` };
  if (!existsSync('/etc/fonts/fonts.conf')) env.FONTCONFIG_FILE = `${UNPACKED}/fonts.conf`;
  return { executablePath: `${UNPACKED}/chromium`, env };
}

/** Uses an installed browser, or on x64 Linux the one that npm installs. */
function launchOptions(): LaunchOptions {
  const executablePath = INSTALLED.find((path) => path && existsSync(path));
  if (executablePath) return { executablePath };
  const { platform, arch } = process;
  if (platform === 'linux' && arch === 'x64') return unpackedBrowser();
  return { channel: platform === 'win32' ? 'msedge' : 'chrome' };
}

export async function openBrowser(): Promise<Browser> {
  return chromium.launch(launchOptions());
}

/** Pages run in the users' time zone, wherever the machine is. */
export const PLACE = { timezoneId: 'Asia/Jerusalem' };

/**
 * Opens a browser that stores its data in a folder. Contexts of `openBrowser` store it in the memory
 * of another process, which makes the database several times slower.
 */
export async function openProfile(
  folder: string,
  options: BrowserContextOptions & LaunchOptions = PLACE,
): Promise<BrowserContext> {
  return chromium.launchPersistentContext(folder, {
    ...launchOptions(),
    viewport: PHONE,
    ...options,
  });
}
