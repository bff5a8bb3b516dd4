/*
 * Draws the phone with whatever the session's signals say it shows: a playable game or else the
 * list, with the host's questions and notices beside it. The phone has the true pixel size of the
 * chosen screen and is scaled down to fit the room around it. A game runs in a frame whose key is
 * the visit count, so raising that count loads it anew.
 */
import { signal } from '@preact/signals';
import { useEffect, useRef, useState } from 'preact/hooks';
import { feed, showFeedOn } from '../devices/camera';
import { playable } from '../games';
import { phone } from '../session/phone';
import { settings } from '../settings';
import { CameraQuestion } from './CameraQuestion';
import { GameList } from './GameList';
import { PartyScreen } from './PartyScreen';

/** Screens of a small, a usual and a large phone, and of a tablet, in CSS pixels. */
export const SCREENS = [
  { name: 'Small', width: 360, height: 640 },
  { name: 'Phone', width: 390, height: 844 },
  { name: 'Large', width: 430, height: 932 },
  { name: 'Tablet', width: 768, height: 1024 },
] as const;

/** Kept free around the phone for its rim. */
const RIM_PX = 56;

/**
 * The window's size serves until the observer reports the table's own.
 */
const room = signal({ width: innerWidth, height: innerHeight });

export function Phone() {
  // A stored index that no screen has falls back to the usual phone.
  const { width, height } = SCREENS[settings.screen.value] ?? SCREENS[1];
  // The tighter side decides, and the phone is never enlarged. In a room of 1000 × 700 the usual
  // phone gets min(1, 944 / 390, 644 / 844), about 0.76.
  const scale = Math.min(1, (room.value.width - RIM_PX) / width, (room.value.height - RIM_PX) / height);
  const table = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const watch = new ResizeObserver(([{ contentRect }]) => (room.value = contentRect));
    if (table.current) watch.observe(table.current);
    return () => watch.disconnect();
  }, []);
  const looks = ['phone', phone.shaking.value && 'shaking', phone.effect.value && 'lit'].filter(Boolean).join(' ');
  return (
    <div class="table" ref={table}>
      <section class={looks} style={{ '--width': `${width}px`, '--height': `${height}px`, '--scale': scale }}>
        <div class="screen">
          <Feed />
          {phone.game.value && playable.value?.includes(phone.game.value) ? <Game key={phone.visit.value} bundle={phone.game.value} /> : <GameList />}
          {phone.question.value?.about === 'party' && <PartyScreen answer={phone.question.value.answer} />}
          {phone.question.value?.about === 'camera' && <CameraQuestion answer={phone.question.value.answer} />}
          {phone.notice.value && <p class="notice" role="status">{phone.notice.value}</p>}
        </div>
        {phone.effect.value && <p class="effect" role="status">The installation plays {phone.effect.value}</p>}
      </section>
    </div>
  );
}

/** One visit of a game. */
function Game({ bundle }: { bundle: string }) {
  const frame = useRef<HTMLIFrameElement>(null);
  // Worked out once for each visit, so a later change of state or seed doesn't reload a running
  // game. Empty wishes are left out: kovarra with the state Hub and no seed gives
  // `/games/kovarra/index.html?state=Hub`.
  const [address] = useState(() => {
    const wishes = Object.entries({ state: phone.state.value, seed: phone.seed.value }).filter(([, value]) => value);
    return `/games/${bundle}/index.html${wishes.length > 0 ? `?${new URLSearchParams(wishes)}` : ''}`;
  });
  // Reading the signal here renders the game again when a question comes or goes, which is what
  // runs the effect below.
  const asked = phone.question.value !== null;
  // Whatever the host asked, the game has the keyboard again afterwards.
  useEffect(() => {
    if (!asked) frame.current?.contentWindow?.focus();
  }, [asked]);
  return (
    <iframe
      ref={frame}
      title="Game"
      src={address}
      allow="autoplay; camera; accelerometer; gyroscope; fullscreen"
      onLoad={() => frame.current?.contentWindow?.focus()}
    />
  );
}

function Feed() {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => showFeedOn(video.current), [feed.value]);
  // The video stays in the page and is only hidden while there is no feed, so the effect has its
  // element as soon as a feed comes.
  return <video ref={video} class="feed" hidden={!feed.value} autoplay muted playsInline />;
}
