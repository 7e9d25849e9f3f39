import { isApiError } from '@/api/api-error';
import type { AppUpdateStatus } from '@/api/update-schemas';
import { buildSettings } from '@/platform/build-settings';
import type {
  AppUpdateAdapter,
  UpdateCandidate,
  UpdateInstallation,
} from '@/platform/updates/types';
import type { UpdateBlocker } from './update-blocker';

type AppUpdatePhase =
  | 'loading'
  | 'idle'
  | 'unsupported'
  | 'checking'
  | 'current'
  | 'available'
  | 'downloading'
  | 'ready'
  | 'applying';

const BUSY: readonly AppUpdatePhase[] = ['loading', 'checking', 'downloading', 'applying'];

export const isUpdateBusy = ({ phase }: Pick<AppUpdateState, 'phase'>) => BUSY.includes(phase);

type AppUpdateError = 'check' | 'offline' | 'download' | 'apply' | 'apk';

export type AndroidRelease = NonNullable<AppUpdateStatus['latestAndroid']>;

type AppUpdateState = {
  /** Progress of a content update, which needs no new package. */
  phase: AppUpdatePhase;
  installation: UpdateInstallation | null;
  latestAndroid: AndroidRelease | null;
  candidate: UpdateCandidate | null;
  error: AppUpdateError | null;
  /** What prevents the restart that applies the update. */
  blocker: UpdateBlocker | 'background' | null;
};

export const initialUpdateState: AppUpdateState = {
  phase: 'loading',
  installation: null,
  latestAndroid: null,
  candidate: null,
  error: null,
  blocker: null,
};

export type AppUpdateCoordinatorDeps = {
  adapter: AppUpdateAdapter;
  latest(): Promise<AppUpdateStatus>;
  readBlocker(): Promise<UpdateBlocker | null>;
  /** False once the screen belongs to another account. */
  isCurrent(): boolean;
  isForeground(): boolean;
  openDownload(address: string): Promise<void>;
};

const hasStore = ({ distributionChannel }: UpdateInstallation) =>
  distributionChannel === 'google-play';

/** A newer release than the installed one, unless the store delivers it. */
export function newerAndroidRelease({
  latestAndroid,
  installation,
}: Pick<AppUpdateState, 'latestAndroid' | 'installation'>): AndroidRelease | null {
  if (!latestAndroid || !installation || hasStore(installation)) return null;
  const { platform, nativeBuild } = installation;
  if (platform === 'web') return latestAndroid;
  const isNewer = nativeBuild !== null && latestAndroid.versionCode > nativeBuild;
  return platform === 'android' && isNewer ? latestAndroid : null;
}

/** Checks for, downloads and applies updates, one operation at a time. */
export class AppUpdateCoordinator {
  private disposed = false;
  private busy = false;
  private state = initialUpdateState;

  constructor(
    private readonly dependencies: AppUpdateCoordinatorDeps,
    private readonly publish: (state: AppUpdateState) => void,
  ) {}

  snapshot = () => this.state;

  /** Operations that are still running no longer change or publish the state. */
  dispose() {
    this.disposed = true;
  }

  current(): boolean {
    return !this.disposed && this.dependencies.isCurrent();
  }

  set(patch: Partial<AppUpdateState>) {
    if (!this.current()) return;
    this.state = { ...this.state, ...patch };
    this.publish(this.state);
  }

  /** Does nothing while another operation is running. When `work` throws, `failed` is set. */
  private async runExclusive(
    begin: Partial<AppUpdateState>,
    work: () => Promise<Partial<AppUpdateState>>,
    failed: Partial<AppUpdateState>,
  ) {
    if (this.busy || !this.current()) return;
    this.busy = true;
    this.set({ blocker: null, ...begin, error: null });
    try {
      this.set(await work());
    } catch {
      this.set(failed);
    }
    this.busy = false;
  }

  initialize = () =>
    this.runExclusive(
      { phase: 'loading' },
      async () => {
        const installation = await this.dependencies.adapter.installation();
        const { downloaded, supported } = installation;
        const phase = downloaded ? 'ready' : supported ? 'idle' : 'unsupported';
        return { installation, candidate: downloaded, phase };
      },
      { phase: 'unsupported', error: 'check' },
    );

  async check() {
    // Before `runExclusive`, within which `initialize` would do nothing.
    if (!this.state.installation) await this.initialize();
    const { installation } = this.state;
    if (!installation) return;
    const failed = {
      phase: installation.supported ? 'idle' : 'unsupported',
      error: 'check',
    } as const;
    await this.runExclusive({ phase: 'checking' }, () => this.askServer(installation), failed);
  }

  private async askServer(installation: UpdateInstallation): Promise<Partial<AppUpdateState>> {
    const { supported, downloaded } = installation;
    const { adapter, latest } = this.dependencies;
    const [release, content] = await Promise.allSettled([
      hasStore(installation) ? { latestAndroid: null } : latest(),
      supported ? adapter.check() : null,
    ]);
    const found = content.status === 'fulfilled' ? content.value : null;
    return {
      ...(release.status === 'fulfilled' ? { latestAndroid: release.value.latestAndroid } : {}),
      candidate: downloaded ?? found,
      phase: downloaded ? 'ready' : found ? 'available' : supported ? 'current' : 'unsupported',
      error: errorOf(release, content),
    };
  }

  async download() {
    const { phase, installation } = this.state;
    if (phase !== 'available' || !installation) return;
    await this.runExclusive(
      { phase: 'downloading' },
      async () => {
        const downloaded = await this.dependencies.adapter.download();
        if (!downloaded) throw new Error('Update was not downloaded');
        const candidate = downloaded;
        return { phase: 'ready', candidate, installation: { ...installation, downloaded } };
      },
      { phase: 'available', error: 'download' },
    );
  }

  async apply() {
    if (this.state.phase !== 'ready') return;
    const { adapter, readBlocker, isForeground } = this.dependencies;
    await this.runExclusive(
      { phase: 'applying' },
      async () => {
        const blocker = (await readBlocker()) ?? (isForeground() ? null : 'background');
        if (blocker) return { phase: 'ready', blocker };
        if (this.current()) await adapter.reload();
        return {};
      },
      { phase: 'ready', error: 'apply' },
    );
  }

  async openApk() {
    if (!newerAndroidRelease(this.state)) return;
    const { blocker } = this.state;
    await this.runExclusive(
      { blocker },
      async () => {
        await this.dependencies.openDownload(buildSettings.APK_DOWNLOAD_URL);
        return {};
      },
      { error: 'apk' },
    );
  }
}

function errorOf(
  release: PromiseSettledResult<unknown>,
  content: PromiseSettledResult<unknown>,
): AppUpdateError | null {
  if (release.status === 'rejected') {
    const { reason } = release;
    return isApiError(reason) && reason.kind === 'offline' ? 'offline' : 'check';
  }
  return content.status === 'rejected' ? 'check' : null;
}
