/*
 * Starts the game: `initGame` asks the host in turn for the launch data, the look, the questions
 * and the stored statistics, and builds the two stores from the answers. A step that fails gives
 * undefined, for which a fallback stands in, so the launch still ends with a screen.
 * `loadingState` goes from NotLoaded through Loading to Loaded, and `render` follows it: the
 * loading text first, then the router with the stores around it.
 */
import { signal } from '@preact/signals';
import { Component } from 'preact';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import phrases from 'games/trivia_game/assets/lang/en.json';
import { Constants } from 'games/trivia_game/Constants';
import { QuestionSet } from 'games/trivia_game/model/QuestionSet';
import { Parser } from 'games/trivia_game/Parser';
import { type Route, Router } from 'games/trivia_game/router/Router';
import { GameStore } from 'games/trivia_game/store/GameStore';
import { QuizStore } from 'games/trivia_game/store/QuizStore';
import { StoreProvider, type StoreProps } from 'games/trivia_game/store/StoreProvider';
import { answerInTime, NoAnswerError, tellHost } from 'games/trivia_game/util/host';
import { AppIntro } from 'games/trivia_game/view/AppIntro';
import { GameView } from 'games/trivia_game/view/GameView';
import { QuestionView } from 'games/trivia_game/view/QuestionView';
import { RoundOverView } from 'games/trivia_game/view/RoundOverView';

enum LoadingState {
  NotLoaded = 0,
  Loading = 1,
  Loaded = 2,
}

const ROUTES: readonly Route[] = [
  { path: Constants.ROUTE_HOME, screen: GameView },
  { path: Constants.ROUTE_QUESTION_ID, screen: QuestionView },
  { path: Constants.ROUTE_ROUND_OVER, screen: RoundOverView },
];

/** Asks the host for everything that a round needs, then shows the screens. */
export class App extends Component {
  private readonly loadingState = signal(LoadingState.NotLoaded);
  private stores?: StoreProps;
  private isHostSilent = false;

  constructor() {
    super();
    this.loadResources();
  }

  loadResources(): void {
    LocalizationManager.Instance.init('en', phrases);
    this.startLoading();
  }

  startLoading(): void {
    this.loadingState.value = LoadingState.Loading;
    void this.initGame();
  }

  async initGame(): Promise<void> {
    const parser = new Parser();
    const launch = await this.ask(() => OrblyAPI.gameInit());
    const name = launch?.gameLocation ?? '';
    const locationId = launch?.gameLocationId ?? '';

    const look = await this.ask(async () => {
      const assets = await TriviaAPI.fetchAssets(locationId);
      const { images, backgroundColor, remainingStrokeColor, strokeColor, logoHeight, graphicsHeight } = assets;
      return parser.assetSetFromData(images, backgroundColor, remainingStrokeColor, strokeColor, logoHeight, graphicsHeight);
    });
    if (look) document.body.style.backgroundColor = look.backgroundColor;

    const round = await this.ask(() => TriviaAPI.fetchRoundQuestions(locationId));
    // Undefined when the read failed or was skipped. The quiz store is told so, and reads the
    // stored days itself before it saves.
    const saved = await this.ask(() => OrblyAPI.gameStatsRead());

    // An empty round is let through here; the home card deals with it when the start button is
    // pressed.
    const questionSet = parser.questionSetFromData(round?.questions) ?? new QuestionSet([]);
    const avatar = launch?.playerInfoRead?.playerInfo?.avatar;
    // `stores` is no signal: it has to be set before `loadingState`, whose change is what draws
    // the screens.
    this.stores = {
      quizStore: new QuizStore(questionSet, parser.statsFromData(saved?.stats), saved !== undefined),
      gameStore: new GameStore(name, locationId, look, look?.strokeColor, look?.backgroundColor, avatar),
    };
    this.questionsLoaded();
    this.trackPageLoad();
  }

  questionsLoaded(): void {
    this.loadingState.value = LoadingState.Loaded;
  }

  trackPageLoad(): void {
    tellHost(
      () => OrblyAPI.analyticsStateLog('content/game/trivia', {}),
      'GameView - Track Page Load',
      'GameView - Track Page Load Error:',
    );
  }

  render() {
    if (this.loadingState.value === LoadingState.Loaded && this.stores) {
      return (
        <StoreProvider value={this.stores}>
          <Router routes={ROUTES} />
        </StoreProvider>
      );
    }
    const isLoading = this.loadingState.value === LoadingState.Loading;
    return <AppIntro>{isLoading && LocalizationManager.Instance.text('index.loadingQuestions')}</AppIntro>;
  }

  /** One step of the launch; nothing when it failed. Once the host leaves a step unanswered, the others aren't tried. */
  private async ask<Answer>(step: () => Promise<Answer>): Promise<Answer | undefined> {
    // With 10 seconds of patience for each of the four steps, a host silent from the start costs
    // 10 seconds and not 40.
    if (this.isHostSilent) return undefined;
    try {
      // The `await` keeps a rejection inside this `try`; calling `step` here also catches what it
      // throws at once.
      return await answerInTime(step());
    } catch (error) {
      console.log(error);
      // A host that refuses a step has answered, so the next ones are still tried.
      this.isHostSilent = error instanceof NoAnswerError;
      return undefined;
    }
  }
}
